/*
 * Turns a runtime type into its readable, demangled name without the leading qualification.
 */
#include "platform/base/TypeName.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace ui {

std::string typeName(const std::type_info& type) {
    std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                     std::free);
    std::string name = text.get();
    // Searching backwards from the first '<' leaves template arguments whole: "ui::Box<ui::Date>"
    // gives "Box<ui::Date>".
    size_t start = name.rfind("::", name.find('<'));
    return start == std::string::npos ? name : name.substr(start + 2);
}

}  // namespace ui
