#pragma once

#include <functional>
#include <vector>

#include "kit/models/AppPlatform.h"
#include "platform/views/ImageView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/StackView.h"

namespace quellan {

// Names the devices that a product runs on, above or below its screenshots. While only the screenshots for the first
// device are shown, a tap expands the others.
class PlatformSelectorView : public ui::View {
public:
    struct Content {
        std::optional<std::string> description;
        std::vector<Ref<ui::Image>> badges;
        bool showsDisclosure = false;
    };
    static Content contentFor(AppPlatform platform, const std::vector<AppPlatform>& all);
    static Content contentForOthers(const std::vector<AppPlatform>& all);  // for all but the first platform

    static ui::Size size(const Content& content, ui::Size fitting, const PageTraitEnvironment& page);

    explicit PlatformSelectorView(const ui::Rect& frame = {});

    void apply(const Content& content, const PageTraitEnvironment& page);
    void setDidSelectHandler(std::function<void()> handler) { didSelectHandler_ = std::move(handler); }

    StackView& badgeStackView() const { return *badgeStackView_; }
    DynamicTypeLabel& descriptionLabel() const { return *descriptionLabel_; }

    void layoutSubviews() override;

private:
    const Ref<StackView> badgeStackView_;
    const Ref<DynamicTypeLabel> descriptionLabel_;
    const Ref<ui::ImageView> accessoryImageView_ = make<ui::ImageView>();
    std::function<void()> didSelectHandler_;
};

Ref<ui::Image> badgeImage(AppPlatform platform);  // null for a platform without a badge

}  // namespace quellan
