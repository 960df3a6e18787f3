/*
 * Tests whether a text is empty in whichever form it holds, plain or attributed.
 */
#include "kit/models/Paragraph.h"

#include "platform/base/Cases.h"

namespace velmora {

bool Paragraph::Text::isEmpty() const {
    // Each alternative of the variant needs a matching case here.
    return std::visit(ui::Cases{[](const std::string& text) { return text.empty(); },
                                [](const ui::AttributedString& text) { return text.isEmpty(); }},
                      value);
}

}  // namespace velmora
