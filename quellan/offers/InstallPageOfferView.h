#pragma once

#include "quellan/offers/InstallProgressView.h"
#include "quellan/offers/OfferButton.h"
#include "quellan/views/ArtworkView.h"

namespace quellan {

// The center of the install page of an in-app purchase: instructions, the app and the offer button. While the app is
// being installed, its icon shows the progress.
class InstallPageOfferView : public ui::View {
public:
    static constexpr double iconHeight = 140;

    explicit InstallPageOfferView(const ui::Rect& frame = {});

    const Ref<DynamicTypeLabel>& titleLabel() const { return titleLabel_; }
    const Ref<DynamicTypeLabel>& subtitleLabel() const { return subtitleLabel_; }
    const Ref<ArtworkView>& iconView() const { return iconView_; }
    const Ref<DynamicTypeLabel>& appTitleLabel() const { return appTitleLabel_; }
    const Ref<DynamicTypeLabel>& appDescriptionLabel() const { return appDescriptionLabel_; }
    const Ref<OfferButton>& offerButton() const { return offerButton_; }
    ui::Size iconSize() const { return {iconWidth({}, iconHeight), iconHeight}; }

    const Ref<InstallProgressView>& progressView() const { return progressView_; }
    void setProgressView(Ref<InstallProgressView> view);
    void setProgress(double progress);

    void addOfferTarget(Weak<ui::Object> target, std::function<void(ui::Control&)> action);
    void removeOfferTarget(const ui::Object* target);

    ui::Size sizeThatFits(ui::Size available) override;  // always includes a second line of the subtitle
    void layoutSubviews() override;

private:
    const Ref<DynamicTypeLabel> titleLabel_, subtitleLabel_;
    const Ref<ArtworkView> iconView_ = make<ArtworkView>();
    const Ref<DynamicTypeLabel> appTitleLabel_, appDescriptionLabel_;
    const Ref<OfferButton> offerButton_ = make<OfferButton>();
    Ref<InstallProgressView> progressView_;  // null until setProgress() is called
};

}  // namespace quellan
