find_package(GTest REQUIRED)
pkg_check_modules(ZBAR REQUIRED IMPORTED_TARGET zbar)
enable_testing()

file(GLOB support_sources CONFIGURE_DEPENDS tests/support/*.cpp)
add_library(test_support STATIC ${support_sources})
target_link_libraries(test_support PUBLIC kit GTest::gtest PkgConfig::WINDOW PkgConfig::ZBAR)

# Each folder of sources is one binary: tests/base is tests_base, tests/kit/models is tests_kit_models.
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
        if(folder MATCHES "^tests/quellan/")  # the others run without the framework's largest text size
            target_link_libraries(${name} PRIVATE quellan)
        elseif(folder STREQUAL "tests/host")
            target_link_libraries(${name} PRIVATE sample_host)
        endif()
        if(folder STREQUAL "tests/host")  # opens every screen in many ways: shared out among processes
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

add_test(NAME includes COMMAND ${PROJECT_SOURCE_DIR}/tools/check-includes)

# Every screen of the sample app opens and can be drawn.
add_test(NAME screens COMMAND host --screens ${PROJECT_BINARY_DIR}/screens)

# The host app of the README and the example find the installed package, link it and show their first tab. The package
# is inside the app's project: INSTALL_RPATH_USE_LINK_PATH leaves out libraries from there.
set(app ${PROJECT_BINARY_DIR}/app)
set(installed ${app}/installed)
list(JOIN sanitizers " " flags)
add_test(NAME install COMMAND bash -c "rm -rf '${installed}'/{include,lib,share} &&
    '${CMAKE_COMMAND}' --install '${PROJECT_BINARY_DIR}' --prefix '${installed}'")
add_test(NAME link_installed COMMAND ${CMAKE_CTEST_COMMAND}
    --build-and-test ${PROJECT_SOURCE_DIR}/tests/install ${app} --build-generator Ninja
    --build-options -DCMAKE_PREFIX_PATH=${installed} "-DCMAKE_CXX_FLAGS=${flags}"
    --test-command app)
# The installed example also starts without the fields that are optional.
add_test(NAME example COMMAND bash -c "./example && '${CMAKE_COMMAND}' --install . --prefix '${installed}/example' &&
    sed -i -E '/\"(by|summary)\":/d' '${installed}/example/files/podcasts.json' && '${installed}/example/example'"
    WORKING_DIRECTORY ${app}/example)
set_tests_properties(install PROPERTIES FIXTURES_SETUP installed)
set_tests_properties(link_installed PROPERTIES FIXTURES_REQUIRED installed FIXTURES_SETUP linked)
set_tests_properties(example PROPERTIES FIXTURES_REQUIRED "installed;linked")
set_tests_properties(link_installed example PROPERTIES ENVIRONMENT  # the font library never gives its lists back
    "SDL_VIDEODRIVER=dummy;ASAN_OPTIONS=detect_leaks=0;HOME=${installed}/home")
