/*
 * Shows the selector of platforms for one device, for several and for devices without a name. Each
 * selector sits in a row that measures it, places it and applies its content again when the traits
 * change. The row reads the page traits afresh whenever it needs them, so that measuring and
 * drawing go by the same text size.
 */
#include "host/screens/parts/Parts.h"
#include "platform/text/ContentSizePreference.h"
#include "quellan/product/PlatformSelectorView.h"

namespace host {

using namespace ui;
using namespace quellan;
using enum AppPlatform;

namespace {

// As high as it measures itself. Its page margins lie outside the row.
class SelectorRow : public View {
public:
    // The content is kept, as measuring and every later change of traits need it again.
    explicit SelectorRow(PlatformSelectorView::Content content) : content_(std::move(content)) {
        addSubview(selector_);
        selector_->apply(content_, *page());
    }

    Size sizeThatFits(Size available) override {
        // The selector counts the page margins as part of its width, so they are added before
        // measuring. With margins of 16, a row of 343 is measured at 375; only the height is taken
        // from the result.
        Size size(available.width + 2 * margin(), available.height);
        return {available.width, PlatformSelectorView::size(content_, size, *page()).height};
    }
    void traitCollectionDidChange(const TraitCollection* previous) override {
        View::traitCollectionDidChange(previous);
        // Fonts may have changed with the traits, so the content is applied with a new page before
        // the next layout.
        selector_->apply(content_, *page());
        setNeedsLayout();
    }
    // Negative insets let the selector stick out by one margin on each side, which matches the
    // width it was measured at.
    void layoutSubviews() override { selector_->setFrame(bounds().inset({0, -margin(), 0, -margin()})); }

private:
    // In the text size of the moment.
    static Ref<SnapshotPageTraitEnvironment> page() {
        return ui::make<SnapshotPageTraitEnvironment>(Size(375, 667), DirectionalEdgeInsets(), systemTextTraits());
    }
    // The left margin serves for both sides, so the two are taken to be equal.
    static double margin() { return page()->pageMarginInsets().left; }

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
