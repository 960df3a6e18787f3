/*
 * Joins the non-empty texts of a caption with a separator and upper-cases the whole line when it
 * is built.
 */
#include "kit/presenters/EpisodeCaptionPresenter.h"

#include "platform/base/Text.h"

namespace velmora {

void EpisodeCaptionBuilder::add(const std::string& text) {
    if (!text_.empty() && !text.empty()) text_ += " · ";
    text_ += text;
}

std::optional<std::string> EpisodeCaptionBuilder::build() const {
    return text_.empty() ? std::nullopt : std::optional(ui::upperCased(text_));
}

}  // namespace velmora
