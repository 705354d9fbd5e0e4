# One folder that works from anywhere: the programs, and what ships with them, side by side in lib/zv.
install(TARGETS ZV RUNTIME DESTINATION lib/zv)
install(DIRECTORY share/ DESTINATION lib/zv)
install(DIRECTORY ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/UserManuals DESTINATION lib/zv)
install(DIRECTORY ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/ORVADatabase DESTINATION lib/zv)

file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/link)
file(CREATE_LINK ../lib/zv/ZV ${CMAKE_BINARY_DIR}/link/ZV SYMBOLIC)
install(FILES ${CMAKE_BINARY_DIR}/link/ZV DESTINATION bin)
install(FILES resources/zv.desktop DESTINATION share/applications)
install(FILES resources/zv.svg DESTINATION share/icons/hicolor/scalable/apps)

# cpack -G DEB
set(CPACK_PACKAGE_NAME zv)
set(CPACK_PACKAGE_VENDOR Marrowind)
set(CPACK_PACKAGE_CONTACT "Marrowind <service@marrowind.example>")
set(CPACK_PACKAGE_DESCRIPTION "Connects a PC to the bus of a Korvel network and shows every device on it: status,
alarms, tests, parameters, logs and reports.")
set(CPACK_PACKAGING_INSTALL_PREFIX /usr)
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION utils)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)
set(CPACK_DEBIAN_PACKAGE_DEPENDS "fonts-liberation, xdg-utils")
include(CPack)
