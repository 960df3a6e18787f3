/*
 * Reads the page data as text or as artwork. The result is a copy, or nullopt if setPageData()
 * stored another type.
 */
#include "kit/actions/FlowAction.h"

namespace velmora {

std::optional<std::string> FlowAction::pageText() const {
    if (const auto* text = std::get_if<std::string>(&data_)) return *text;
    return {};
}

std::optional<std::vector<Ref<Artwork>>> FlowAction::pageArtwork() const {
    if (const auto* artwork = std::get_if<std::vector<Ref<Artwork>>>(&data_)) return *artwork;
    return {};
}

}  // namespace velmora
