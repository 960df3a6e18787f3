#pragma once

#include "platform/text/AttributedString.h"

namespace quellan {

// Texts that come with fonts of their own, brought to the text size they will be shown in. List items are indented by
// the size of their new font.
ui::AttributedString adjustingFontsForContentSizeCategory(const ui::AttributedString& text,
                                                          const ui::TraitCollection& traits);

inline constexpr ui::ParagraphStyle wordWrappingParagraphStyle{.lineBreak = ui::LineBreak::wordWrap};
inline constexpr ui::ParagraphStyle truncatingTailParagraphStyle{.lineBreak = ui::LineBreak::truncateTail};
inline constexpr ui::ParagraphStyle centeredParagraphStyle{.alignment = ui::TextAlignment::center};

}  // namespace quellan
