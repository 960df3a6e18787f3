#pragma once

#include "kit/presenters/EpisodeOfferButtonPresenter.h"
#include "kit/presenters/PodcastOfferButtonPresenter.h"
#include "quellan/offers/LyraneLibraryAddKeepLocalControl.h"

namespace quellan {

// Adds a podcast to the library, or adds and downloads an episode.
class PodcastOfferButton : public ui::View,
                           public virtual PodcastOfferButtonPresenterView,
                           public virtual EpisodeOfferButtonPresenterView {
public:
    using State = LyraneLibraryAddKeepLocalControlStatus;

    static constexpr ui::Size defaultSize{28, 28};

    explicit PodcastOfferButton(bool filled);  // filled: with a title on a capsule, else only an icon

    // Shows the offer and follows its state. Hides the button if one of the arguments is null.
    void apply(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction);
    void apply(State state, bool animated);

    const Ref<ui::Object>& presenter() const { return presenter_; }
    void setPresenter(Ref<ui::Object> presenter) { presenter_ = std::move(presenter); }
    LyraneLibraryAddKeepLocalControl& actionButton() const { return *actionButton_; }
    void setLayoutInvalidationHandler(std::function<void()> handler) {  // called when the size may have changed
        layoutInvalidationHandler_ = std::move(handler);
    }
    const std::optional<std::string>& addableTitle() const { return addableTitle_; }
    void setAddableTitle(std::optional<std::string> title);  // displayed in uppercase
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

    // Never called here: these are for apps, which have an OfferButton.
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
    Ref<ui::Object> presenter_;  // the offer's presenter, which has a weak reference to the button
    LibraryItemId itemId_;
    std::function<void()> layoutInvalidationHandler_;
    std::optional<std::string> addableTitle_, downloadedTitle_;
    bool showPlusIconWhenAddable_ = false;
};

}  // namespace quellan
