# The parameter tables: ORVADatabase/ beside the program, made from the rows in orva_tables/.
add_library(table_making STATIC tools/table_maker/table_files.cpp tools/table_maker/table_rules.cpp
  tools/table_maker/table_source.cpp)
target_link_libraries(table_making PUBLIC orva)
add_executable(table_maker tools/table_maker/main.cpp)
target_link_libraries(table_maker PRIVATE table_making)
set_target_properties(table_maker PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/tools)
set_target_properties(table_maker table_making PROPERTIES AUTOMOC OFF)

set(table_sources scales.txt rooftop_controllers.txt thermostat_controls.txt zone_devices.txt)
list(TRANSFORM table_sources PREPEND ${CMAKE_SOURCE_DIR}/orva_tables/)
set(table_folder ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/ORVADatabase)
# The file that is written last stands for all of them.
set(last_table ${table_folder}/NTC_Block4_v2_9.dat)
add_custom_command(OUTPUT ${last_table} DEPENDS table_maker ${table_sources}
  COMMAND ${CMAKE_COMMAND} -E rm -rf ${table_folder}
  COMMAND table_maker ${table_folder} ${table_sources}
  COMMENT "Generating the parameter tables" VERBATIM)
add_custom_target(orva_tables DEPENDS ${last_table})
add_dependencies(share orva_tables)
