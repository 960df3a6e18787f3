if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE Release)
endif()
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_POSITION_INDEPENDENT_CODE ON)
set(CMAKE_LINK_DEPENDS_NO_SHARED ON)  # a program need not be linked again when a library it loads has changed
set(CMAKE_ARCHIVE_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/lib)
set(CMAKE_LIBRARY_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/lib)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/bin)
set(CMAKE_CXX_FLAGS_DEBUG "-Og -g1")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")

# Warnings stop the build with the compiler of Debian 12. Each newer one has new ones, and just shows them.
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU AND CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)
    set(as_errors -Werror)
endif()
# Methods meant to be overridden name their parameters, also where they do nothing with them.
add_compile_options(-Wall -Wextra ${as_errors} -Woverloaded-virtual -Wno-missing-field-initializers
    -Wno-unused-parameter)
# Only the debug build, which is the tests' own, shows any. Others show none, nor do those of projects that take this
# one in: the optimiser takes some of the standard library's own lines for faults.
if(NOT CMAKE_BUILD_TYPE STREQUAL Debug OR NOT PROJECT_IS_TOP_LEVEL)
    add_compile_options(-w)
endif()
if(QUELLAN_SANITIZE)
    # Checks at every use of a pointer would double the time a build takes, and the address sanitizer finds the same.
    set(sanitizers -fsanitize=address,undefined -fno-sanitize=null,alignment,object-size,vptr)
    add_compile_options(${sanitizers} -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_link_options(${sanitizers})
endif()

# Compiled files are shared by all clones: paths, also those for the debugger, count from the source folder.
# Precompiled headers are shared, too, which the cache only does when it need not look at their times and macros. They
# are large: it remembers what it has read of them.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER
        ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_INODECACHE=1
        ${PROJECT_SOURCE_DIR}/tools/compile ${CCACHE})
    add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}=. -fpch-preprocess)
endif()

# A large file takes more than 1 GB to compile: with little memory, fewer are compiled at a time.
cmake_host_system_information(RESULT memory QUERY TOTAL_PHYSICAL_MEMORY)
math(EXPR jobs "${memory} / 1500 + 1")
set_property(GLOBAL APPEND PROPERTY JOB_POOLS compile=${jobs})
set(CMAKE_JOB_POOL_COMPILE compile)
