# One folder that works from anywhere: the program, and what ships with it, side by side.
install(TARGETS ZV RUNTIME DESTINATION lib/zv)
install(DIRECTORY share/ DESTINATION lib/zv)
