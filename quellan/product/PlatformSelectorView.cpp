/*
 * Describes platforms by badges and a text, and lays them out in a row with an optional disclosure
 * image. Content is built first, by contentFor() for one platform or contentForOthers() for the
 * rest of the list; then size() measures it and apply() puts it into the view. The widths that
 * size() subtracts have to match those in layoutSubviews(), or the text wraps differently than
 * measured.
 */
#include "quellan/product/PlatformSelectorView.h"

#include <algorithm>

#include "platform/base/EnumTable.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr double spacing = 10;  // between the badges, the text and the disclosure image
constexpr FontUseCase font = FontUseCase::platformSelectorDescription;
constexpr Dimension topToFirstBaseline{14, font};
constexpr Dimension lastBaselineToBottom{6, font};

Ref<ui::Image> disclosureImage() { return bundleImage("DisclosureClosed"); }

// Platforms without an image are skipped, so there can be fewer badges than platforms.
void addBadge(std::vector<Ref<ui::Image>>& badges, AppPlatform platform) {
    if (auto badge = badgeImage(platform)) badges.push_back(badge);
}

// A phone or tablet at the front of the list gets its plain name. Otherwise the wording depends on
// whether the platform is the only one. An empty list is allowed and leads to badgeText().
std::optional<std::string> textFor(AppPlatform platform, const std::vector<AppPlatform>& all) {
    if (!all.empty() && all.front() == platform && isPhoneOrTablet(platform)) return displayName(platform);
    return all.size() == 1 ? badgeTextOnly(platform) : badgeText({platform});
}

}  // namespace

Ref<ui::Image> badgeImage(AppPlatform platform) {
    using enum AppPlatform;
    constexpr ui::EnumTable<std::string_view, other> names({
        {phone, "PlatformPhone"},
        {pad, "PlatformPad"},
        {messages, "PlatformMessages"},
        {watch, "PlatformWatch"},
        {tv, "PlatformTv"},
        {desktop, ""},
        {other, ""},
    });
    // An empty name stands for no badge and must not reach the bundle lookup.
    return names[platform].empty() ? nullptr : bundleImage(names[platform]);
}

PlatformSelectorView::Content PlatformSelectorView::contentFor(AppPlatform platform,
                                                               const std::vector<AppPlatform>& all) {
    Content content{.description = textFor(platform, all)};
    addBadge(content.badges, platform);
    return content;
}

PlatformSelectorView::Content PlatformSelectorView::contentForOthers(const std::vector<AppPlatform>& all) {
    Content content{.showsDisclosure = true};
    std::set<AppPlatform> others;
    // Starts at 1 to leave out the first platform: {phone, pad, tv} gives the badges and the text
    // for pad and tv. With fewer than two platforms no badge is added, but the disclosure is still
    // requested.
    for (size_t i = 1; i < all.size(); ++i) {
        // The set drops duplicates and sorts the platforms for the text, while the badges keep the
        // order of the list.
        others.insert(all[i]);
        addBadge(content.badges, all[i]);
    }
    content.description = badgeText(others);
    return content;
}

ui::Size PlatformSelectorView::size(const Content& content, ui::Size fitting, const PageTraitEnvironment& page) {
    ui::TraitCollection traits = page.traitCollection();
    ui::EdgeInsets margins = page.pageMarginInsets();
    double width = fitting.width - margins.left - margins.right;
    double height = topToFirstBaseline.value(traits) + lastBaselineToBottom.value(traits);
    if (!content.description) return {width, height};
    // Each badge brings one spacing, either to the next badge or to the text. Two badges 20 wide
    // take 20 + 10 + 20 + 10 = 60, as in the layout.
    for (const auto& badge : content.badges) width -= badge->size().width + spacing;
    if (content.showsDisclosure) width -= disclosureImage()->size().width + spacing;
    ui::Font textFont = font.font(ui::systemTextTraits());
    double textHeight = ui::textSize(*content.description, textFont, width).height;
    // The two spaces already reach from the edges to the outer baselines, so only the distance
    // between these is added: unscaled, 14 + 6 and baselines 16 apart make 36.
    return {fitting.width, height + betweenBaselines(textHeight, textFont)};
}

PlatformSelectorView::PlatformSelectorView(const ui::Rect& frame)
    : View(frame),
      badgeStackView_(make<StackView>(StackView::Axis::horizontal, StackView::Alignment::center, spacing)),
      descriptionLabel_(make<DynamicTypeLabel>(font, 0, ui::LineBreak::wordWrap)) {
    descriptionLabel_->setTextColor(Theme::secondaryTextColor);
    auto tap = make<ui::TapGestureRecognizer>();
    tap->addTarget(*this, [this](ui::GestureRecognizer&) {
        // Calls a copy, so a handler that sets another one does not destroy itself while it runs.
        // Without a handler, a tap does nothing.
        if (auto handler = didSelectHandler_) handler();
    });
    addGestureRecognizer(tap);
    addSubviews({badgeStackView_, descriptionLabel_, accessoryImageView_});
}

void PlatformSelectorView::apply(const Content& content, const PageTraitEnvironment& page) {
    // Loops over a copy of the list, because removing a view changes the stack's subviews.
    for (const auto& former : std::vector(badgeStackView_->subviews())) former->removeFromSuperview();
    for (const auto& badge : content.badges) {
        auto view = make<ui::ImageView>(badge->asTemplate());
        view->setTintColor(ui::Color::gray());
        badgeStackView_->addSubview(view);
    }
    descriptionLabel_->setText(content.description);
    // Null clears the image that earlier content may have left.
    accessoryImageView_->setImage(content.showsDisclosure ? disclosureImage() : nullptr);
    setLayoutMargins(page.pageMarginInsets());
    setNeedsLayout();
}

// The disclosure image is next to the text on wide tablets, and at the right end of the row elsewhere.
void PlatformSelectorView::layoutSubviews() {
    ui::Rect area = marginRect(*this);
    double baseline = area.y + topToFirstBaseline.value(traitCollection());
    // The row is aligned by the first baseline of the text, and the badges start at the top of the
    // text.
    double top = baseline - descriptionLabel_->firstBaselineFromTop();
    // An empty part gets no spacing, so a row without badges starts with the text at the margin.
    auto before = [](ui::Size size) { return size.width > 0 ? spacing : 0; };

    ui::Size badges = badgeStackView_->sizeThatFits(area.size());
    ui::Size accessory = accessoryImageView_->sizeThatFits(area.size());
    badgeStackView_->setFrame({{area.x, top}, badges});
    // Badges and accessory take their widths first and the text gets the rest, at least 0.
    double room = std::max(area.width - badges.width - before(badges) - accessory.width - before(accessory), 0.0);
    ui::Size text = descriptionLabel_->sizeThatFits({room, area.height});
    // The frame is no wider than the text needs, so that the accessory can follow it closely on
    // wide tablets.
    descriptionLabel_->setFrame(
        {badgeStackView_->frame().maxX() + before(badges), top, std::min(text.width, room), text.height});
    double start =
        isRegularPad(traitCollection()) ? descriptionLabel_->frame().maxX() + spacing : area.maxX() - accessory.width;
    // The bottom edge of the image stands on the first baseline, even if the text has several
    // lines.
    accessoryImageView_->setFrame({{start, baseline - accessory.height}, accessory});
}

}  // namespace quellan
