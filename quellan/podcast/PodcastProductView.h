/*
 * Holds the parts of a podcast's header together with two tap handlers, and leaves arranging and
 * connecting them to its owner. The parts are made in the constructor and stay the same for the
 * life of the view, so references to them are valid as long as it exists. Code that uses a part
 * must include the header of its class, which is only declared here.
 */
#pragma once

#include <functional>

#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace ui {
class Button;
}

namespace quellan {

class ArtworkView;
class DynamicTypeButton;
class DynamicTypeLabel;

// The parts of a podcast's header. The owner lays them out and calls the handlers.
class PodcastProductView : public ui::View {
public:
    using TapHandler = std::function<void(ui::Button& sender)>;

    PodcastProductView();

    ArtworkView& artworkView() const { return *artworkView_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeButton& providerButton() const { return *providerButton_; }
    ui::Button& contextActionButton() const { return *contextActionButton_; }

    // Empty until a handler is set, so check it before calling.
    const TapHandler& providerTapHandler() const { return providerTapHandler_; }
    void setProviderTapHandler(TapHandler handler) { providerTapHandler_ = std::move(handler); }
    const TapHandler& contextActionTapHandler() const { return contextActionTapHandler_; }
    void setContextActionTapHandler(TapHandler handler) { contextActionTapHandler_ = std::move(handler); }

private:
    const Ref<ArtworkView> artworkView_;
    const Ref<DynamicTypeLabel> titleLabel_;
    const Ref<DynamicTypeButton> providerButton_;
    const Ref<ui::Button> contextActionButton_;
    TapHandler providerTapHandler_, contextActionTapHandler_;
};

}  // namespace quellan
