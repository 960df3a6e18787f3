#pragma once

#include <functional>

#include "kit/models/TodayCard.h"
#include "kit/models/TodayCardOverlay.h"
#include "platform/views/View.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace velmora {
class ArtworkLoader;
}

namespace quellan {

// A view at the bottom of a today card.
class AnyTodayCardCellOverlay {
public:
    virtual ~AnyTodayCardCellOverlay() = default;

    virtual ui::View& view() = 0;
    virtual TodayCardOverlay::Kind kind() const = 0;
    virtual void setExpanded(bool expanded) = 0;                  // called by the card, before applyModel()
    virtual void setClickActionHandler(std::function<void()>) {}  // for overlays that are tappable as a whole

    virtual void applyModel(const TodayCardOverlay& overlay, TodayCard::Style style, const PageTraitEnvironment& page,
                            ArtworkLoader& loader) = 0;
    virtual void forgetArtworkFetch(ArtworkLoader&) {}  // also clears the images
};

using OverlayViewType = Ref<AnyTodayCardCellOverlay> (*)();

// Returns a function that creates overlays of this kind; null for unknown kinds, whose cards have no overlay.
OverlayViewType overlayViewType(TodayCardOverlay::Kind kind);

// Base of overlays for one class of models. `Overlay` must define apply(const Model&, style, page, loader).
template <class Overlay, class Model, TodayCardOverlay::Kind modelKind>
class TodayCardCellOverlay : public virtual AnyTodayCardCellOverlay {
public:
    ui::View& view() override { return static_cast<Overlay&>(*this); }
    TodayCardOverlay::Kind kind() const override { return modelKind; }
    void applyModel(const TodayCardOverlay& overlay, TodayCard::Style style, const PageTraitEnvironment& page,
                    ArtworkLoader& loader) override {
        if (auto* own = dynamic_cast<const Model*>(&overlay))
            static_cast<Overlay&>(*this).apply(*own, style, page, loader);
    }
};

}  // namespace quellan
