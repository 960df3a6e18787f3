# The library for host apps, which contains all layers. `cmake --install` installs it with its headers and resources.
foreach(layer platform kit quellan)
    list(APPEND objects $<TARGET_OBJECTS:${layer}>)
    file(GLOB_RECURSE headers_of_layer CONFIGURE_DEPENDS ${layer}/*.h)
    list(APPEND headers ${headers_of_layer})
endforeach()

add_library(QuellanUI SHARED ${objects})
add_library(QuellanUI::QuellanUI ALIAS QuellanUI)
set_target_properties(QuellanUI PROPERTIES LINKER_LANGUAGE CXX SYSTEM ON
    VERSION ${PROJECT_VERSION} SOVERSION ${PROJECT_VERSION_MAJOR}.${PROJECT_VERSION_MINOR})
target_sources(QuellanUI PUBLIC FILE_SET HEADERS BASE_DIRS ${PROJECT_SOURCE_DIR} FILES ${headers})
target_compile_features(QuellanUI PUBLIC cxx_std_20)
target_link_libraries(QuellanUI PRIVATE ${libraries})

install(TARGETS QuellanUI EXPORT QuellanUI DESTINATION lib FILE_SET HEADERS DESTINATION include/QuellanUI)
install(EXPORT QuellanUI NAMESPACE QuellanUI:: FILE QuellanUIConfig.cmake DESTINATION lib/cmake/QuellanUI)
include(CMakePackageConfigHelpers)
write_basic_package_version_file(QuellanUIConfigVersion.cmake COMPATIBILITY SameMinorVersion)
install(FILES ${PROJECT_BINARY_DIR}/QuellanUIConfigVersion.cmake DESTINATION lib/cmake/QuellanUI)
install(DIRECTORY resources DESTINATION share/quellan)
install(DIRECTORY host/resources DESTINATION share/quellan/host)  # default images and texts for hosts

# Libraries and programs look for resources in share/quellan, next to their own folder. In the build folder, this is a
# link to the source folder.
file(MAKE_DIRECTORY ${PROJECT_BINARY_DIR}/share)
file(CREATE_LINK ${PROJECT_SOURCE_DIR} ${PROJECT_BINARY_DIR}/share/quellan SYMBOLIC)
