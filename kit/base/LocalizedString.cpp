#include "kit/base/LocalizedString.h"

#include <fstream>
#include <iterator>

#include "platform/base/Bundle.h"
#include "platform/base/Fatal.h"
#include "platform/base/Text.h"
#include "platform/base/Value.h"

namespace velmora {

namespace {

ui::Value readTexts() {
    auto path = ui::Bundle::framework().file("texts.json");
    if (!path) ui::fatal("The framework's texts are missing");
    std::ifstream file(*path);
    auto texts = ui::Value::parse(std::string(std::istreambuf_iterator<char>(file), {}));
    if (!texts) ui::fatal("The framework's texts cannot be read");
    return *texts;
}

}  // namespace

std::string localizedString(std::string_view key, std::span<const std::string_view> arguments) {
    static const ui::Value texts = readTexts();
    return ui::fill(texts[key].text().value_or(std::string(key)), arguments);
}

}  // namespace velmora
