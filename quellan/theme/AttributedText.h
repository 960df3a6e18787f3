#pragma once

#include "platform/text/AttributedString.h"

namespace quellan {

// Returns the text with its fonts adjusted to the text size of `traits`, and list items indented by their font size.
ui::AttributedString adjustingFontsForContentSizeCategory(const ui::AttributedString& text,
                                                          const ui::TraitCollection& traits);

inline constexpr ui::ParagraphStyle wordWrappingParagraphStyle{.lineBreak = ui::LineBreak::wordWrap};
inline constexpr ui::ParagraphStyle truncatingTailParagraphStyle{.lineBreak = ui::LineBreak::truncateTail};
inline constexpr ui::ParagraphStyle centeredParagraphStyle{.alignment = ui::TextAlignment::center};

}  // namespace quellan
