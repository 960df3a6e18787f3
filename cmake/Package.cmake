# The library for host apps, which contains all layers. `cmake --install` installs it with its headers and resources.
add_library(QuellanUI SHARED $<TARGET_OBJECTS:QuellanUI_platform> $<TARGET_OBJECTS:QuellanUI_kit>
    $<TARGET_OBJECTS:QuellanUI_quellan>)
add_library(QuellanUI::QuellanUI ALIAS QuellanUI)
set_target_properties(QuellanUI PROPERTIES LINKER_LANGUAGE CXX SYSTEM ON
    VERSION ${PROJECT_VERSION} SOVERSION ${PROJECT_VERSION_MAJOR}.${PROJECT_VERSION_MINOR})
file(GLOB_RECURSE headers CONFIGURE_DEPENDS platform/*.h kit/*.h quellan/*.h)
target_sources(QuellanUI PUBLIC FILE_SET HEADERS BASE_DIRS ${PROJECT_SOURCE_DIR} FILES ${headers})
target_compile_features(QuellanUI PUBLIC cxx_std_20)
target_link_libraries(QuellanUI PRIVATE ${libraries})

if(PROJECT_IS_TOP_LEVEL)
    install(TARGETS QuellanUI EXPORT QuellanUI DESTINATION lib FILE_SET HEADERS DESTINATION include/QuellanUI)
    install(EXPORT QuellanUI NAMESPACE QuellanUI:: FILE QuellanUIConfig.cmake DESTINATION lib/cmake/QuellanUI)
    include(CMakePackageConfigHelpers)
    write_basic_package_version_file(QuellanUIConfigVersion.cmake COMPATIBILITY SameMinorVersion)
    install(FILES ${PROJECT_BINARY_DIR}/QuellanUIConfigVersion.cmake DESTINATION lib/cmake/QuellanUI)
else()  # the package of the app's project needs only the library and the resources
    install(TARGETS QuellanUI LIBRARY DESTINATION lib NAMELINK_SKIP)
endif()
install(DIRECTORY resources DESTINATION share/quellan)
install(DIRECTORY host/resources DESTINATION share/quellan/host)  # default images for hosts

# Libraries and programs look for resources in share/quellan, next to their own folder. In the build folder, this is a
# link to the source folder.
file(MAKE_DIRECTORY ${PROJECT_BINARY_DIR}/share)
file(CREATE_LINK ${PROJECT_SOURCE_DIR} ${PROJECT_BINARY_DIR}/share/quellan SYMBOLIC)
