#pragma once

#include "kit/presenters/EpisodeOfferButtonPresenter.h"
#include "kit/presenters/PodcastOfferButtonPresenter.h"
#include "quellan/offers/LyraneLibraryAddKeepLocalControl.h"

namespace quellan {

// The button with which a podcast is added to the library, and an episode added and downloaded.
class PodcastOfferButton : public ui::View,
                           public virtual PodcastOfferButtonPresenterView,
                           public virtual EpisodeOfferButtonPresenterView {
public:
    using State = LyraneLibraryAddKeepLocalControlStatus;

    static constexpr ui::Size defaultSize{28, 28};

    explicit PodcastOfferButton(bool filled);  // with titles, on a capsule; else it shows icons alone

    // Follows this offer from now on. Without an offer or its action the button is hidden.
    void apply(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction);
    void apply(State state, bool animated);

    const Ref<ui::Object>& presenter() const { return presenter_; }
    void setPresenter(Ref<ui::Object> presenter) { presenter_ = std::move(presenter); }
    LyraneLibraryAddKeepLocalControl& actionButton() const { return *actionButton_; }
    void setLayoutInvalidationHandler(std::function<void()> handler) {  // its size may be another one
        layoutInvalidationHandler_ = std::move(handler);
    }
    const std::optional<std::string>& addableTitle() const { return addableTitle_; }
    void setAddableTitle(std::optional<std::string> title);  // shown in capitals
    const std::optional<std::string>& downloadedTitle() const { return downloadedTitle_; }
    void setDownloadedTitle(std::optional<std::string> title);
    bool showPlusIconWhenAddable() const { return showPlusIconWhenAddable_; }
    void setShowPlusIconWhenAddable(bool shows);

    ui::Size sizeThatFits(ui::Size available) override { return actionButton_->sizeThatFits(defaultSize); }
    void layoutSubviews() override { actionButton_->setFrame(bounds()); }

    void showPodcastOffer(const PodcastOfferViewState& state) override;
    void showEpisodeOffer(const EpisodeOfferViewState& state) override;
    void addTapHandler(Weak<ui::Object> owner, std::function<void()> handler) override;
    void removeTapHandlers(const Weak<ui::Object>& owner) override;
    void perform(Ref<Action> action, Sender sender) override;

    // What only the offers of apps show.
    void showLoading() override {}
    void hideLoading() override {}
    void showUpdateError(const Ref<ui::Error>& error) override {}
    void showText(const std::string& text, OfferButtonPresenterViewTheme theme) override {}
    void showProgress(double progress) override {}
    void showRedownload() override {}

private:
    bool isFilled() const;
    Ref<ui::Object> makePresenter(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction);

    const Ref<LyraneLibraryAddKeepLocalControl> actionButton_ = make<LyraneLibraryAddKeepLocalControl>();
    Ref<ui::Object> presenter_;  // of the offer; it holds the button weakly
    LibraryItemId itemId_;
    std::function<void()> layoutInvalidationHandler_;
    std::optional<std::string> addableTitle_, downloadedTitle_;
    bool showPlusIconWhenAddable_ = false;
};

}  // namespace quellan
