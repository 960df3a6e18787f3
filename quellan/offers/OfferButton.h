#pragma once

#include "kit/presenters/OfferPresenter.h"
#include "platform/controls/Control.h"
#include "quellan/offers/OfferButtonConfiguration.h"

namespace velmora {
struct OfferDisplayProperties;
}

namespace quellan {

// The button with which an app is bought, updated, opened or fetched again. It shows one look at a time, and goes over
// from one to the next. Which one it is the presenter of the offer says, or whoever uses the button.
class OfferButton : public ui::Control,
                    public virtual OfferButtonConfigurable,
                    public virtual OfferButtonPresenterView {
public:
    using Theme = OfferButtonPresenterViewTheme;

    static constexpr double minimumButtonWidth = 74, minimumButtonHeight = 28;
    static double estimatedHeight();  // with a price or a word, in the text size of the device: what rows allow for

    explicit OfferButton(const ui::Rect& frame = {});

    // Follows this offer from now on. Without an offer or its action the button is hidden, and for podcasts and their
    // episodes, whose states it could not follow.
    void apply(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction,
               Theme theme = Theme::standard);

    const Ref<OfferButtonConfiguration>& configuration() const { return configuration_; }
    void setConfiguration(Ref<OfferButtonConfiguration> configuration);
    const Ref<ui::Object>& presenter() const { return presenter_; }
    void setPresenter(Ref<ui::Object> presenter) { presenter_ = std::move(presenter); }

    // Who makes room for the button when its size changes. Without one it is the superview.
    Ref<ui::View> layoutDelegate() const { return layoutDelegate_.lock(); }
    void setLayoutDelegate(Weak<ui::View> delegate) { layoutDelegate_ = std::move(delegate); }

    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }  // no look shows it

    ui::ShapeLayer& effectShape() const override { return *effectShape_; }
    ui::ShapeLayer& outlineShape() const override { return *outlineShape_; }
    DynamicTypeLabel& label() const override { return *label_; }
    ui::ImageView& imageView() const override { return *imageView_; }

    bool isHighlighted() const override { return Control::isHighlighted(); }
    void setHighlighted(bool highlighted) override;
    void layoutSubviews() override;
    ui::Size sizeThatFits(ui::Size available) override;
    ui::Size intrinsicContentSize() override;

    void showLoading() override;
    void hideLoading() override {}  // the next look ends it
    void showUpdateError(const Ref<ui::Error>& error) override;
    void showText(const std::string& text, Theme theme) override;
    void showConfirmation(const std::string& text, Theme theme);  // as a text, and the button is selected
    void showProgress(double progress) override;
    void showRedownload() override;
    void addTapHandler(Weak<ui::Object> owner, std::function<void()> handler) override;
    void removeTapHandlers(const Weak<ui::Object>& owner) override;
    void perform(Ref<Action> action, Sender sender) override;

private:
    void resetForConfigurationChange();
    void layOutConfiguration();
    void invalidateLayout(bool isSizeUnchanged);

    const Ref<ui::ShapeLayer> effectShape_ = make<ui::ShapeLayer>();
    const Ref<ui::ShapeLayer> outlineShape_ = make<ui::ShapeLayer>();
    const Ref<ui::ImageView> imageView_ = make<ui::ImageView>();
    const Ref<DynamicTypeLabel> label_;
    const Ref<DynamicTypeLabel> subtitleLabel_;
    Ref<ui::Object> presenter_;  // of the offer; it holds the button weakly
    LibraryItemId itemId_;
    Weak<ui::View> layoutDelegate_;
    Ref<OfferButtonConfiguration> configuration_;
};

}  // namespace quellan
