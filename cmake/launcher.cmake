# The launcher, a program of its own. It is linked with core/ and platform/ only: nothing in it can reach the bus.
option(KV_INTERNAL_NOTICE "The launcher first says that this copy is for internal use only" OFF)

# All but its main, so that the tests and the tour can open its windows.
file(GLOB sources CONFIGURE_DEPENDS src/kv/*.cpp src/kv/*.h)
list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
add_library(launcher STATIC ${sources})
target_link_libraries(launcher PUBLIC core)
target_precompile_headers(launcher REUSE_FROM precompiled)
qt_add_resources(launcher launcher_pictures PREFIX / BASE resources
  FILES resources/launcher/background.jpg resources/launcher/bullet.png resources/launcher/button.png)

add_executable(KV src/kv/main.cpp)
target_link_libraries(KV PRIVATE launcher)
target_compile_definitions(KV PRIVATE KV_INTERNAL_NOTICE=$<BOOL:${KV_INTERNAL_NOTICE}>)
target_precompile_headers(KV REUSE_FROM precompiled)
add_dependencies(KV ZV)  # which it starts, and with which the manuals come
