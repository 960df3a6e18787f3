# quellan_layer(name dependencies…): adds the library QuellanUI_name with all sources in the folder `name`. Without the
# prefix, a project that includes this one could not have a target `name`.
function(quellan_layer name)
    set(layer QuellanUI_${name})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${name}/*.cpp)
    add_library(${layer} ${sources})
    set_target_properties(${layer} PROPERTIES DEFINE_SYMBOL "")
    target_include_directories(${layer} PUBLIC ${PROJECT_SOURCE_DIR})
    target_link_libraries(${layer} PUBLIC ${ARGN})
endfunction()
