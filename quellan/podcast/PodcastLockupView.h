#pragma once

#include <functional>

#include "kit/presenters/LockupLibraryStatusPresenter.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace velmora {
struct Artwork;
struct Lockup;
}  // namespace velmora

namespace quellan {

class ArtworkView;
class PodcastOfferButton;

// Tells that a podcast is in the library. There is nothing to see of it for any other.
class LibraryStatusLabel : public DynamicTypeLabel, public virtual LockupLibraryStatusPresenterView {
public:
    using DynamicTypeLabel::DynamicTypeLabel;

    void follow(const Lockup& lockup);
    void clear();

    void setAppearanceHandler(std::function<void()> handler) { appearanceHandler_ = std::move(handler); }  // or gone

    void setInLibrary(const std::optional<std::string>& text) override;

private:
    Ref<LockupLibraryStatusPresenter> presenter_;
    std::function<void()> appearanceHandler_;
};

bool isLibraryLockup(const Lockup& lockup);  // else it is one of the store

// A podcast or an episode at the head of its page: the artwork, beside it titles, provider and library status, and at
// the bottom the buttons to add it and for all else that can be done with it.
class PodcastLockupView : public ui::View {
public:
    using TapHandler = std::function<void(ui::Button& sender)>;

    // Needs no view. The library status counts as it is at this moment.
    static double contentHeight(const Lockup& lockup, double width, const PageTraitEnvironment& page);
    static bool cutsTitle(const Lockup& lockup, double width, const PageTraitEnvironment& page);

    explicit PodcastLockupView(const ui::Rect& frame = {});

    // One of the library, or one of the store, which is empty when there is nothing to add.
    void apply(const Lockup& lockup, const PageTraitEnvironment& page);

    const Ref<ArtworkView>& artworkView() const { return artworkView_; }
    DynamicTypeLabel& headline1() const { return *headline1_; }
    DynamicTypeLabel& headline2() const { return *headline2_; }
    LibraryStatusLabel& libraryStatusLabel() const { return *libraryStatusLabel_; }
    DynamicTypeButton& providerButton() const { return *providerButton_; }
    PodcastOfferButton& offerButton() const { return *offerButton_; }
    ui::Button& contextActionButton() const { return *contextActionButton_; }

    void setProviderTapHandler(TapHandler handler);       // without one the provider is a plain text
    void setContextActionTapHandler(TapHandler handler);  // without one its button is hidden
    void setContentSizeChangedHandler(std::function<void()> handler) {
        libraryStatusLabel_->setAppearanceHandler(std::move(handler));
    }

    void layoutSubviews() override;

private:
    void fetchArtwork(const Ref<Artwork>& artwork, const ui::TraitCollection& traits);
    void showProviderLook();

    const Ref<ArtworkView> artworkView_;
    const Ref<DynamicTypeLabel> headline1_, headline2_;
    const Ref<LibraryStatusLabel> libraryStatusLabel_;
    const Ref<DynamicTypeButton> providerButton_;
    const Ref<ui::Button> contextActionButton_;
    const Ref<PodcastOfferButton> offerButton_;
    TapHandler providerTapHandler_, contextActionTapHandler_;
    int artworkRequest_ = 0;  // the latest: pictures of earlier ones come too late
    bool isRequestingArtwork_ = false;
};

}  // namespace quellan
