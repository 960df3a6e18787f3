# The sample host without its main function, as a library for tests and benchmarks.
file(GLOB_RECURSE host_sources CONFIGURE_DEPENDS host/*.cpp)
list(REMOVE_ITEM host_sources ${PROJECT_SOURCE_DIR}/host/main.cpp)
add_library(sample_host STATIC ${host_sources})
target_link_libraries(sample_host PUBLIC QuellanUI_quellan)
target_precompile_headers(sample_host REUSE_FROM QuellanUI_quellan)
add_executable(host host/main.cpp)
target_link_libraries(host PRIVATE sample_host)

find_package(benchmark REQUIRED)
file(GLOB bench_sources CONFIGURE_DEPENDS bench/*.cpp)
add_executable(bench ${bench_sources} tests/support/ManualLibrary.cpp)
target_link_libraries(bench PRIVATE sample_host benchmark::benchmark_main)
