# What ships beside the program lies beside it in the build folder too, so that it runs from there.
file(GLOB_RECURSE shipped CONFIGURE_DEPENDS RELATIVE ${CMAKE_SOURCE_DIR}/share ${CMAKE_SOURCE_DIR}/share/*)
set(copies)
foreach(file IN LISTS shipped)
  set(copy ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/${file})
  add_custom_command(OUTPUT ${copy} DEPENDS ${CMAKE_SOURCE_DIR}/share/${file}
    COMMAND ${CMAKE_COMMAND} -E copy ${CMAKE_SOURCE_DIR}/share/${file} ${copy})
  list(APPEND copies ${copy})
endforeach()
add_custom_target(share ALL DEPENDS ${copies})
add_dependencies(ZV share)
