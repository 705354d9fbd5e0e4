# The manuals of the Help menus: one PDF for each text in manuals/, made again when the text, or what it takes in,
# has changed.
add_executable(manual_maker tools/manual_maker/main.cpp tools/manual_maker/manual_pages.cpp
  tools/manual_maker/manual_style.cpp tools/manual_maker/page_breaks.cpp tools/manual_maker/contents.cpp
  tools/manual_maker/manual_text.cpp src/platform/files/text_file.cpp)
target_include_directories(manual_maker PRIVATE src)
target_link_libraries(manual_maker PRIVATE Qt6::Gui)
set_target_properties(manual_maker PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/tools)

file(GLOB texts CONFIGURE_DEPENDS manuals/*.md)
set(pdfs)
foreach(text IN LISTS texts)
  get_filename_component(name ${text} NAME_WLE)
  set(pdf ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/UserManuals/${name}.pdf)
  set(dependencies ${CMAKE_BINARY_DIR}/tools/${name}.d)
  add_custom_command(OUTPUT ${pdf} DEPENDS manual_maker ${text} DEPFILE ${dependencies}
    COMMAND manual_maker ${text} ${CMAKE_SOURCE_DIR}/share/AlarmDatabase ${pdf} ${dependencies}
    COMMENT "Generating the manual ${name}.pdf" VERBATIM)
  list(APPEND pdfs ${pdf})
endforeach()
add_custom_target(manuals ALL DEPENDS ${pdfs})
add_dependencies(ZV manuals)
