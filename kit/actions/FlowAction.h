#pragma once

#include <variant>

#include "kit/actions/Action.h"
#include "kit/actions/FlowPage.h"
#include "platform/base/Url.h"

namespace velmora {

enum class FlowPresentationContext {
    automatic,
    showDetail,  // pushed, or in a wide window the column beside the menu
    push,
    presentModal,
    presentFormSheet,
    presentPageSheet,
    reuseTab,
    replace
};
enum class FlowAnimationBehavior { automatic, never, always };
enum class FlowOrigin { inApp, incomingUrl };

// Leads to a page, with what is already known about it.
struct FlowAction : Action {
    using PageData = std::variant<Sender, std::string, std::vector<Ref<Artwork>>>;

    explicit FlowAction(FlowPage page, std::optional<ui::Url> pageUrl = {}) : page(page), pageUrl(std::move(pageUrl)) {}

    void setPageData(PageData data) { data_ = std::move(data); }

    // The action's own object if it is a T, else the sidepack, which came with the action, if that is one.
    template <class T>
    Ref<T> pageData(const Sender& sidepack = nullptr) const {
        const Sender* own = std::get_if<Sender>(&data_);
        Ref<T> data = own ? ui::as<T>(*own) : nullptr;
        return data ? data : ui::as<T>(sidepack);
    }
    std::optional<std::string> pageText() const;
    std::optional<std::vector<Ref<Artwork>>> pageArtwork() const;

    FlowPage page;
    // An address; for the details of an episode and the lists of a podcast's episodes, the uuid of that episode or
    // podcast. It has no spaces: ui::Url::parse(uuid) would be none, and nothing opens.
    std::optional<ui::Url> pageUrl;
    FlowPresentationContext presentationContext = FlowPresentationContext::automatic;
    FlowAnimationBehavior animationBehavior = FlowAnimationBehavior::automatic;
    FlowOrigin origin = FlowOrigin::inApp;

private:
    PageData data_;
};

struct StationEpisodeDetailsFlowAction : FlowAction {
    using FlowAction::FlowAction;

    std::string stationUuid;
};

struct StationShowEpisodesFlowAction : FlowAction {
    using FlowAction::FlowAction;

    std::string stationUuid, stationShowUuid;
};

}  // namespace velmora
