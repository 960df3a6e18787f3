#include "host/screens/parts/Parts.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/product/PlatformSelectorView.h"

namespace host {

using namespace ui;
using namespace quellan;
using enum AppPlatform;

namespace {

// As high as it measures itself.
class SelectorRow : public View {
public:
    explicit SelectorRow(PlatformSelectorView::Content content) : content_(std::move(content)) {
        addSubview(selector_);
        selector_->apply(content_, *page(0));
        selector_->setLayoutMargins({});
    }

    Size sizeThatFits(Size available) override {
        return {available.width, PlatformSelectorView::size(content_, available, *page(available.width)).height};
    }
    void layoutSubviews() override { selector_->setFrame(bounds()); }

private:
    static Ref<SnapshotPageTraitEnvironment> page(double width) {
        return ui::make<SnapshotPageTraitEnvironment>(Size(width, width), DirectionalEdgeInsets(), systemTextTraits());
    }

    const PlatformSelectorView::Content content_;
    const Ref<PlatformSelectorView> selector_ = ui::make<PlatformSelectorView>();
};

}  // namespace

Ref<Page> platformsPage() {
    using Selector = PlatformSelectorView;
    auto row = [](Selector::Content content) { return ui::make<SelectorRow>(std::move(content)); };
    return ui::make<Page>(Views{
        ui::make<Card>("For one device",
                       Views{row(Selector::contentFor(phone, {phone})), row(Selector::contentFor(watch, {watch}))}),
        ui::make<Card>("For several", Views{row(Selector::contentForOthers({phone, pad})),
                                            row(Selector::contentForOthers({phone, pad, messages, watch, tv}))}),
        ui::make<Card>("For devices without a name", Views{row(Selector::contentFor(other, {other}))}),
    });
}

}  // namespace host
