find_package(GTest REQUIRED)
pkg_check_modules(ZBAR REQUIRED IMPORTED_TARGET zbar)
enable_testing()

file(GLOB support_sources CONFIGURE_DEPENDS tests/support/*.cpp)
add_library(test_support STATIC ${support_sources})
target_link_libraries(test_support PUBLIC QuellanUI_kit GTest::gtest PkgConfig::QUELLAN_WINDOW PkgConfig::ZBAR)

# Each folder of tests is one program: tests_base for tests/base, tests_kit_models for tests/kit/models.
file(GLOB sources CONFIGURE_DEPENDS RELATIVE ${PROJECT_SOURCE_DIR} tests/*/*.cpp tests/*/*/*.cpp)
list(FILTER sources EXCLUDE REGEX "^tests/(support|install)/")
foreach(source ${sources})
    cmake_path(GET source PARENT_PATH folder)
    string(REPLACE "/" "_" name ${folder})
    if(NOT TARGET ${name})
        add_executable(${name})
        target_link_libraries(${name} PRIVATE test_support)
        if(NOT headers_of_tests)
            set(headers_of_tests ${name})
            target_precompile_headers(${name} PRIVATE <gtest/gtest.h> <platform/views/View.h>)
        else()
            target_precompile_headers(${name} REUSE_FROM ${headers_of_tests})
        endif()
        if(folder MATCHES "^tests/quellan/")  # other tests use text sizes that quellan would limit
            target_link_libraries(${name} PRIVATE QuellanUI_quellan)
        elseif(folder STREQUAL "tests/host")
            target_link_libraries(${name} PRIVATE sample_host)
        endif()
        if(folder STREQUAL "tests/host")  # slow: split into eight parallel tests
            foreach(share RANGE 7)
                add_test(NAME ${name}_${share} COMMAND ${name})
                set_tests_properties(${name}_${share} PROPERTIES
                    ENVIRONMENT "GTEST_TOTAL_SHARDS=8;GTEST_SHARD_INDEX=${share}")
            endforeach()
        else()
            add_test(NAME ${name} COMMAND ${name})
        endif()
    endif()
    target_sources(${name} PRIVATE ${source})
endforeach()
# Aborts tests_media at mistakes that GStreamer only logs, such as video frames that are never released.
set_tests_properties(tests_media PROPERTIES ENVIRONMENT G_DEBUG=fatal-criticals)

add_test(NAME includes COMMAND ${PROJECT_SOURCE_DIR}/tools/check-includes)

# Draws every screen of the sample app.
add_test(NAME screens COMMAND host --screens ${PROJECT_BINARY_DIR}/screens)
# Fails to draw a screen, since no files can be created in /proc, and expects the screen's name in the error message.
add_test(NAME undrawn_screen COMMAND host --screens /proc --only new-station)
set_tests_properties(undrawn_screen PROPERTIES PASS_REGULAR_EXPRESSION "These failed: new-station-phone")

# Configures a project that includes the framework by add_subdirectory.
add_test(NAME parent_project COMMAND ${PROJECT_SOURCE_DIR}/tests/install/parent/check
    ${PROJECT_BINARY_DIR}/parent ${PROJECT_BINARY_DIR})

# Installs the package, then builds and starts the README's host app and the example with it. The package is installed
# inside the app's project, to test that the app also finds the library there: INSTALL_RPATH_USE_LINK_PATH ignores it.
set(app ${PROJECT_BINARY_DIR}/app)
set(installed ${app}/installed)
list(JOIN sanitizers " " flags)
add_test(NAME install COMMAND bash -c "rm -rf '${installed}'/{include,lib,share} &&
    '${CMAKE_COMMAND}' --install '${PROJECT_BINARY_DIR}' --prefix '${installed}'")
add_test(NAME link_installed COMMAND ${CMAKE_CTEST_COMMAND}
    --build-and-test ${PROJECT_SOURCE_DIR}/tests/install ${app} --build-generator Ninja
    --build-options -DCMAKE_PREFIX_PATH=${installed} "-DCMAKE_CXX_FLAGS=${flags}"
    --test-command app)
# Starts the example from its build folder, then installed and without the optional fields in podcasts.json.
add_test(NAME example COMMAND bash -c "./example && '${CMAKE_COMMAND}' --install . --prefix '${installed}/example' &&
    sed -i -E '/\"(by|summary)\":/d' '${installed}/example/files/podcasts.json' && '${installed}/example/example'"
    WORKING_DIRECTORY ${app}/example)
set_tests_properties(install PROPERTIES FIXTURES_SETUP installed)
set_tests_properties(link_installed PROPERTIES FIXTURES_REQUIRED installed FIXTURES_SETUP linked)
set_tests_properties(example PROPERTIES FIXTURES_REQUIRED "installed;linked")
set_tests_properties(link_installed example PROPERTIES ENVIRONMENT  # detect_leaks=0: Fontconfig leaks its lists
    "SDL_VIDEODRIVER=dummy;ASAN_OPTIONS=detect_leaks=0;HOME=${installed}/home")
