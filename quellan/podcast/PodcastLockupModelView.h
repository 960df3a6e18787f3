#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "platform/lists/TableViewCell.h"
#include "quellan/offers/PodcastOfferButton.h"
#include "quellan/podcast/PodcastLockupView.h"
#include "quellan/shelves/ContainerCell.h"
#include "quellan/shelves/ResizableCell.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

// The margins of the lockup: those of the page at the sides, and larger ones above and below than other rows have.
ui::EdgeInsets podcastLockupMargins(const PageTraitEnvironment& page);

// A cell with a podcast lockup. Base is the cell class of a collection or of a table.
template <class Base>
class PodcastLockupModelView : public ContainerCell<Base, PodcastLockupView>, public virtual ResizableCell {
public:
    using TapHandler = PodcastLockupView::TapHandler;

    // The height of the cell in a list of this width.
    static double heightFor(const Lockup& lockup, double width, const PageTraitEnvironment& page) {
        ui::EdgeInsets margins = podcastLockupMargins(page);
        width -= margins.left + margins.right;
        return margins.top + PodcastLockupView::contentHeight(lockup, width, page) + margins.bottom;
    }
    static bool cutsTitle(const Lockup& lockup, double width, const PageTraitEnvironment& page) {
        ui::EdgeInsets margins = podcastLockupMargins(page);
        return PodcastLockupView::cutsTitle(lockup, width - margins.left - margins.right, page);
    }

    PodcastLockupModelView() : ContainerCell<Base, PodcastLockupView>(make<PodcastLockupView>()) {}

    void apply(const Lockup& lockup, const PageTraitEnvironment& page) {
        this->setProvidedMargins(podcastLockupMargins(page));
        this->separatorView().setHidden(isLibraryLockup(lockup));
        this->embeddedView().apply(lockup, page);
    }

    void setProviderTapHandler(TapHandler handler) { this->embeddedView().setProviderTapHandler(std::move(handler)); }
    void setContextActionTapHandler(TapHandler handler) {
        this->embeddedView().setContextActionTapHandler(std::move(handler));
    }
    void setIntrinsicSizeChangeHandler(std::function<void()> handler) override {
        this->embeddedView().setContentSizeChangedHandler(std::move(handler));
    }
    bool offerButtonHidden() const { return offerButtonHidden_; }
    void setOfferButtonHidden(bool hidden) {  // until the next call of apply()
        offerButtonHidden_ = hidden;
        this->embeddedView().offerButton().setHidden(hidden);
    }
    void setImage(Ref<ui::Image> image, bool animated) {
        this->embeddedView().artworkView()->setImage(std::move(image), animated);
    }

    void prepareForReuse() override {
        Base::prepareForReuse();
        setImage(nullptr, false);
    }

private:
    bool offerButtonHidden_ = false;
};

class PodcastLockupCollectionViewCell : public PodcastLockupModelView<ui::CollectionViewCell> {
public:
    static const ui::CellClass cellClass;
};

class PodcastLockupTableViewCell : public PodcastLockupModelView<ui::TableViewCell> {
public:
    static const ui::CellClass cellClass;
};

}  // namespace quellan
