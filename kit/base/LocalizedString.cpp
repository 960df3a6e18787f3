/*
 * Looks the text up in the main bundle first, then fills in the arguments.
 */
#include "kit/base/LocalizedString.h"

#include "platform/base/Bundle.h"
#include "platform/base/Text.h"

namespace velmora {

std::string localizedString(std::string_view key, std::span<const std::string_view> arguments) {
    return ui::fill(ui::Bundle::main().text(key), arguments);
}

}  // namespace velmora
