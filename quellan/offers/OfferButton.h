#pragma once

#include "kit/presenters/OfferPresenter.h"
#include "platform/controls/Control.h"
#include "quellan/offers/OfferButtonConfiguration.h"

namespace velmora {
struct OfferDisplayProperties;
}

namespace quellan {

// Buys, updates, opens or downloads an app. Shows one configuration at a time and animates between them. The
// configuration is set by the offer's presenter or by the button's owner.
class OfferButton : public ui::Control,
                    public virtual OfferButtonConfigurable,
                    public virtual OfferButtonPresenterView {
public:
    using Theme = OfferButtonPresenterViewTheme;

    static constexpr double minimumButtonWidth = 74, minimumButtonHeight = 28;
    static double estimatedHeight();  // of a button with a short text, at the device's text size; for measuring rows

    explicit OfferButton(const ui::Rect& frame = {});

    // Shows the offer and follows its state. Hides the button if one of the arguments is null, and for podcasts and
    // episodes, which have PodcastOfferButton.
    void apply(const Ref<OfferDisplayProperties>& displayProperties, Ref<Action> buttonAction,
               Theme theme = Theme::standard);

    const Ref<OfferButtonConfiguration>& configuration() const { return configuration_; }
    void setConfiguration(Ref<OfferButtonConfiguration> configuration);
    const Ref<ui::Object>& presenter() const { return presenter_; }
    void setPresenter(Ref<ui::Object> presenter) { presenter_ = std::move(presenter); }

    // The view that is laid out again when the button's size changes; null: the superview.
    Ref<ui::View> layoutDelegate() const { return layoutDelegate_.lock(); }
    void setLayoutDelegate(Weak<ui::View> delegate) { layoutDelegate_ = std::move(delegate); }

    DynamicTypeLabel& subtitleLabel() const { return *subtitleLabel_; }  // not shown by any configuration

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
    void hideLoading() override {}  // the next configuration replaces the spinner
    void showUpdateError(const Ref<ui::Error>& error) override;
    void showText(const std::string& text, Theme theme) override;
    void showConfirmation(const std::string& text, Theme theme);  // shows the text and selects the button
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
    Ref<ui::Object> presenter_;  // the offer's presenter, which has a weak reference to the button
    LibraryItemId itemId_;
    Weak<ui::View> layoutDelegate_;
    Ref<OfferButtonConfiguration> configuration_;
};

}  // namespace quellan
