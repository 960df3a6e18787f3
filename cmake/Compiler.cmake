if(NOT CMAKE_BUILD_TYPE)
    set(CMAKE_BUILD_TYPE Release)
endif()
set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_POSITION_INDEPENDENT_CODE ON)
set(CMAKE_CXX_VISIBILITY_PRESET default)  # a project that includes this one may have set others
set(CMAKE_UNITY_BUILD OFF)
set(CMAKE_LINK_DEPENDS_NO_SHARED ON)  # don't relink programs when a shared library changes
set(CMAKE_ARCHIVE_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/lib)
set(CMAKE_LIBRARY_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/lib)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR}/bin)
set(CMAKE_CXX_FLAGS_DEBUG "-Og -g1")
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")

# Warnings are errors with the compiler of Debian 12, but not with newer ones, which may have additional warnings.
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU AND CMAKE_CXX_COMPILER_VERSION VERSION_LESS 13)
    set(as_errors -Werror)
endif()
# -Wno-unused-parameter: functions that do nothing by default name their parameters for the overriding classes.
add_compile_options(-Wall -Wextra ${as_errors} -Woverloaded-virtual -Wno-missing-field-initializers
    -Wno-unused-parameter)
# Warnings are enabled in debug builds only: with optimization, the compiler reports false positives in the standard
# library. They are also disabled when this project is built as part of another one.
if(NOT CMAKE_BUILD_TYPE STREQUAL Debug OR NOT PROJECT_IS_TOP_LEVEL)
    add_compile_options(-w)
endif()
if(QUELLAN_SANITIZE)
    # The disabled checks test each use of a pointer. They would double the build time, and find hardly more faults than
    # the address sanitizer.
    set(sanitizers -fsanitize=address,undefined -fno-sanitize=null,alignment,object-size,vptr)
    add_compile_options(${sanitizers} -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_link_options(${sanitizers})
endif()

# Uses ccache, with paths relative to the source folder, so that all clones of the repository share compiled files.
# CCACHE_SLOPPINESS is required for precompiled headers. CCACHE_INODECACHE avoids hashing these large files repeatedly.
find_program(QUELLAN_CCACHE ccache)
if(QUELLAN_CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER
        ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1
        CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_INODECACHE=1
        ${PROJECT_SOURCE_DIR}/tools/compile ${QUELLAN_CCACHE})
    add_compile_options(-ffile-prefix-map=${PROJECT_SOURCE_DIR}=. -fpch-preprocess)
endif()

# Limits parallel compiler jobs by the computer's memory, since large files need more than 1 GB each.
cmake_host_system_information(RESULT memory QUERY TOTAL_PHYSICAL_MEMORY)
math(EXPR jobs "${memory} / 1500 + 1")
# Without CMAKE_JOB_POOLS, the property would replace the pools of a project that includes this one.
set_property(GLOBAL APPEND PROPERTY JOB_POOLS ${CMAKE_JOB_POOLS} quellan_compile=${jobs})
set(CMAKE_JOB_POOL_COMPILE quellan_compile)
