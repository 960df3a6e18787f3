#pragma once

#include <functional>
#include <vector>

#include "kit/models/AppPlatform.h"
#include "platform/views/ImageView.h"
#include "quellan/shelves/AnyModelView.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/StackView.h"

namespace quellan {

// Tells on which devices a product runs, in a row beside its screenshots. While only those of the first device are
// shown, a tap asks for the others.
class PlatformSelectorView : public ui::View {
public:
    struct Content {
        std::optional<std::string> description;
        std::vector<Ref<ui::Image>> badges;
        bool showsDisclosure = false;
    };
    static Content contentFor(AppPlatform platform, const std::vector<AppPlatform>& all);
    static Content contentForOthers(const std::vector<AppPlatform>& all);  // than the first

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

Ref<ui::Image> badgeImage(AppPlatform platform);  // none for a platform without a sign of its own

}  // namespace quellan
