# One folder that works from anywhere: the programs, and what ships with them, side by side in lib/zv.
install(TARGETS ZV KV RUNTIME DESTINATION lib/zv)
install(DIRECTORY share/ DESTINATION lib/zv)
install(DIRECTORY ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/UserManuals DESTINATION lib/zv)
install(DIRECTORY ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/ORVADatabase DESTINATION lib/zv)

file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/link)
foreach(program ZV KV)
  file(CREATE_LINK ../lib/zv/${program} ${CMAKE_BINARY_DIR}/link/${program} SYMBOLIC)
  install(FILES ${CMAKE_BINARY_DIR}/link/${program} DESTINATION bin)
endforeach()
install(FILES resources/zv.desktop DESTINATION share/applications)
install(FILES resources/zv.svg DESTINATION share/icons/hicolor/scalable/apps)

# cpack -G DEB
set(CPACK_PACKAGE_NAME zv)
set(CPACK_PACKAGE_VENDOR Marrowind)
set(CPACK_PACKAGE_CONTACT "Marrowind <service@marrowind.example>")
set(CPACK_PACKAGE_DESCRIPTION "Connects a PC to the bus of a Korvel network and shows every device on it: status,
alarms, tests, parameters, logs and reports. Holds the service tool ZV, its launcher KV and the manuals.

Only members of the group dialout may use serial ports and modems: run
'sudo adduser NAME dialout', then log in again.")
set(CPACK_PACKAGING_INSTALL_PREFIX /usr)
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION utils)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)
set(CPACK_DEBIAN_PACKAGE_DEPENDS "fonts-liberation, xdg-utils")
set(CPACK_DEBIAN_PACKAGE_RECOMMENDS "evince | pdf-viewer")
include(CPack)
