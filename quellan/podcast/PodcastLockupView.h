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

// Shows that a podcast is in the library. Empty for other podcasts.
class LibraryStatusLabel : public DynamicTypeLabel, public virtual LockupLibraryStatusPresenterView {
public:
    using DynamicTypeLabel::DynamicTypeLabel;

    void follow(const Lockup& lockup);
    void clear();

    // The handler is called when the label appears or disappears.
    void setAppearanceHandler(std::function<void()> handler) { appearanceHandler_ = std::move(handler); }

    void setInLibrary(const std::optional<std::string>& text) override;

private:
    Ref<LockupLibraryStatusPresenter> presenter_;
    std::function<void()> appearanceHandler_;
};

bool isLibraryLockup(const Lockup& lockup);  // false: from the store

// The header of a podcast's or an episode's page: artwork, titles, provider and library status, and buttons for adding
// the podcast or episode and for further actions.
class PodcastLockupView : public ui::View {
public:
    using TapHandler = std::function<void(ui::Button& sender)>;

    // Measures without a view, by the current library status.
    static double contentHeight(const Lockup& lockup, double width, const PageTraitEnvironment& page);
    static bool cutsTitle(const Lockup& lockup, double width, const PageTraitEnvironment& page);
    static ui::Size artworkSize(const ui::TraitCollection& traits);

    explicit PodcastLockupView(const ui::Rect& frame = {});

    // Lockups of the store without an offer are shown empty. Artwork without an imageProvider is loaded by the page.
    void apply(const Lockup& lockup, const PageTraitEnvironment& page);

    const Ref<ArtworkView>& artworkView() const { return artworkView_; }
    DynamicTypeLabel& headline1() const { return *headline1_; }
    DynamicTypeLabel& headline2() const { return *headline2_; }
    LibraryStatusLabel& libraryStatusLabel() const { return *libraryStatusLabel_; }
    DynamicTypeButton& providerButton() const { return *providerButton_; }
    PodcastOfferButton& offerButton() const { return *offerButton_; }
    ui::Button& contextActionButton() const { return *contextActionButton_; }

    void setProviderTapHandler(TapHandler handler);       // null: the provider is not tappable
    void setContextActionTapHandler(TapHandler handler);  // null: the button is hidden
    void setContentSizeChangedHandler(std::function<void()> handler) {
        libraryStatusLabel_->setAppearanceHandler(std::move(handler));
    }

    void layoutSubviews() override;

private:
    void fetchArtwork(const Ref<Artwork>& artwork, const ui::TraitCollection& traits);
    void updateProviderButton();

    const Ref<ArtworkView> artworkView_;
    const Ref<DynamicTypeLabel> headline1_, headline2_;
    const Ref<LibraryStatusLabel> libraryStatusLabel_;
    const Ref<DynamicTypeButton> providerButton_;
    const Ref<ui::Button> contextActionButton_;
    const Ref<PodcastOfferButton> offerButton_;
    TapHandler providerTapHandler_, contextActionTapHandler_;
    int artworkRequest_ = 0;  // number of the latest request; images of earlier ones are ignored
    bool isRequestingArtwork_ = false;
};

}  // namespace quellan
