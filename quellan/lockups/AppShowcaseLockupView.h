#pragma once

#include "kit/models/AppShowcase.h"
#include "kit/models/ArtworkStyle.h"
#include "platform/views/View.h"
#include "quellan/Kit.h"

namespace velmora {
class ArtworkLoader;
}

namespace quellan {

class ArtworkView;
class DynamicTypeLabel;
class OfferButton;

// The app of a showcase: icon, title, description and offer button, from top to bottom. The type of the showcase
// determines the size and whether the content is centered.
class AppShowcaseLockupView : public ui::View {
public:
    static double preferredHeight(const AppShowcase& showcase, double width, const ui::TraitCollection& traits);
    static ui::Size preferredIconSize(AppShowcaseType type, std::optional<ArtworkStyle> style);

    explicit AppShowcaseLockupView(const ui::Rect& frame = {});

    void apply(const AppShowcase& showcase);  // sets all but the icon
    void fetchIcon(const AppShowcase& showcase, ArtworkLoader& loader);

    AppShowcaseType type() const { return type_; }
    const Ref<ArtworkView>& iconView() const { return iconView_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }
    DynamicTypeLabel& descriptionLabel() const { return *descriptionLabel_; }
    OfferButton& offerButton() const { return *offerButton_; }
    DynamicTypeLabel& offerBadgeLabel() const { return *offerBadgeLabel_; }

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    void setType(AppShowcaseType type);

    const Ref<ArtworkView> iconView_;
    const Ref<DynamicTypeLabel> titleLabel_, descriptionLabel_;
    const Ref<OfferButton> offerButton_;
    const Ref<DynamicTypeLabel> offerBadgeLabel_;
    AppShowcaseType type_ = AppShowcaseType::large;
};

}  // namespace quellan
