#pragma once

#include <variant>

#include "kit/actions/Action.h"
#include "kit/actions/FlowPage.h"
#include "platform/base/Url.h"

namespace velmora {

enum class FlowPresentationContext {
    automatic,
    showDetail,  // opens in the column beside the menu in wide windows, otherwise pushed
    push,
    presentModal,
    presentFormSheet,
    presentPageSheet,
    reuseTab,
    replace
};
enum class FlowAnimationBehavior { automatic, never, always };
enum class FlowOrigin { inApp, incomingUrl };

// Opens a page, and passes data that the page requires or can show before it has loaded.
struct FlowAction : Action {
    using PageData = std::variant<Sender, std::string, std::vector<Ref<Artwork>>>;

    explicit FlowAction(FlowPage page, std::optional<ui::Url> pageUrl = {}) : page(page), pageUrl(std::move(pageUrl)) {}

    void setPageData(PageData data) { data_ = std::move(data); }

    // Returns the object of setPageData() if it is a T, else the action's sender, `sidepack`. Null if neither is a T.
    template <class T>
    Ref<T> pageData(const Sender& sidepack = nullptr) const {
        const Sender* own = std::get_if<Sender>(&data_);
        Ref<T> data = own ? ui::as<T>(*own) : nullptr;
        return data ? data : ui::as<T>(sidepack);
    }
    std::optional<std::string> pageText() const;
    std::optional<std::vector<Ref<Artwork>>> pageArtwork() const;

    FlowPage page;
    // The page's URL. For the details of an episode and for the episodes of a podcast in the library, the uuid of the
    // episode or podcast. A uuid must not contain spaces: ui::Url::parse() would return nullopt, and nothing opens.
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
