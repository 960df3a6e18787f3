#pragma once

#include <string>
#include <typeinfo>

namespace ui {

std::string typeName(const std::type_info& type);  // without its namespace, for logs

}  // namespace ui
