/*
 * Lays out a tappable developer link in one of two forms, chosen on each layout pass from the
 * traits. The compact form is a row of icon, texts and chevron; the regular one right-aligns the
 * texts below an icon and drops the chevron. apply() supplies the title and the tap handler, while
 * the subtitle is fixed at construction. Heights are computed from the spacing constants alone,
 * without looking at the texts.
 */
#include "quellan/product/DeveloperLinkView.h"

#include <algorithm>

#include "kit/base/LocalizedString.h"
#include "platform/input/GestureRecognizer.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr double compactIconPadding = 10, compactAccessoryPadding = 16;  // before and after the texts
constexpr ui::Size regularIconSize{17, 17};

constexpr Dimension compactTitleSpace{13, FontUseCase::developerLinkTitle};       // from the top to the baseline
constexpr Dimension regularTitleSpace{33, FontUseCase::developerLinkTitleTight};  // includes the icon above the title
constexpr Dimension subtitleSpace{18, FontUseCase::developerLinkSubtitle};
constexpr Dimension compactBottomSpace{3, ui::TextStyle::body};

}  // namespace

double DeveloperLinkView::preferredHeight(const ui::TraitCollection& traits) {
    // The regular form adds no bottom space; its title space already covers the icon.
    if (isRegularPad(traits)) return regularTitleSpace.value(traits) + subtitleSpace.value(traits);
    return compactTitleSpace.value(traits) + subtitleSpace.value(traits) + compactBottomSpace.value(traits);
}

DeveloperLinkView::DeveloperLinkView(const ui::Rect& frame)
    : View(frame),
      iconImageView_(make<ui::ImageView>(bundleImage("Developer")->asTemplate())),
      accessoryImageView_(make<ui::ImageView>(bundleImage("Chevron"))),
      titleLabel_(make<DynamicTypeLabel>(FontUseCase::developerLinkTitle)),
      subtitleLabel_(make<DynamicTypeLabel>(FontUseCase::developerLinkSubtitle)) {
    iconImageView_->setTintColor(ui::Color::gray());
    iconImageView_->setContentMode(ui::ContentMode::aspectFit);
    titleLabel_->setTextColor(Theme::linkTintColor);
    subtitleLabel_->setText(localizedString("PRODUCT_DEVELOPER_LINK"));
    subtitleLabel_->setTextColor(Theme::secondaryTextColor);
    auto tap = make<ui::TapGestureRecognizer>();
    tap->addTarget(*this, [this](ui::GestureRecognizer&) {
        // Calls a copy, so the running handler stays alive even if it calls apply() and thereby
        // replaces tapHandler_. An empty handler makes the tap do nothing.
        if (auto handler = tapHandler_) handler();
    });
    addGestureRecognizer(tap);
    addSubviews({accessoryImageView_, iconImageView_, titleLabel_, subtitleLabel_});
}

void DeveloperLinkView::apply(std::optional<std::string> title, std::function<void()> tapHandler) {
    titleLabel_->setText(std::move(title));
    tapHandler_ = std::move(tapHandler);
    setNeedsLayout();
}

ui::Size DeveloperLinkView::sizeThatFits(ui::Size available) {
    return {available.width, preferredHeight(traitCollection())};
}

void DeveloperLinkView::layoutSubviews() {
    bool isRegular = isRegularPad(traitCollection());
    auto alignment = isRegular ? ui::TextAlignment::right : ui::TextAlignment::left;
    titleLabel_->setTextAlignment(alignment);
    subtitleLabel_->setTextAlignment(alignment);
    titleLabel_->setShrinksToFit(isRegular);  // the column has a fixed width
    subtitleLabel_->setShrinksToFit(isRegular);
    // layOutRegular() does not place the chevron, so it has to be hidden there.
    accessoryImageView_->setHidden(isRegular);
    isRegular ? layOutRegular(marginRect(*this)) : layOutCompact(marginRect(*this));
}

void DeveloperLinkView::layOutCompact(const ui::Rect& area) {
    // Set on each pass, because the view may have been in the regular form before. It also has to
    // precede the measuring of the title.
    titleLabel_->setFontUseCase(FontUseCase::developerLinkTitle);
    ui::Size icon = iconImageView_->sizeThatFits(area.size());
    // The frame spans the full height of the area; the aspectFit mode keeps the icon's proportions
    // within it.
    iconImageView_->setFrame({area.x, area.y, icon.width, area.height});
    ui::Size accessory = accessoryImageView_->sizeThatFits(area.size());
    accessoryImageView_->setFrame({{area.maxX() - accessory.width, area.midY() - accessory.height / 2}, accessory});

    double start = area.x + icon.width + compactIconPadding;
    // The texts get what the images and paddings leave. In an area 300 wide from 0, with an icon
    // of 20 and a chevron of 8, they start at 30 and are 300 - 8 - 16 - 30 = 246 wide. In a very
    // narrow area the width stops at 0.
    double width = std::max(area.maxX() - accessory.width - compactAccessoryPadding - start, 0.0);
    double baseline = area.y + compactTitleSpace.value(traitCollection());
    placeLabel(*titleLabel_, {start, baseline}, {width, titleLabel_->sizeThatFits(area.size()).height});
    // Measured from the title's last baseline, so the title must already be placed.
    placeLabel(*subtitleLabel_, {start, titleLabel_->lastBaselineMaxY() + subtitleSpace.value(traitCollection())},
               {width, subtitleLabel_->sizeThatFits(area.size()).height});
}

void DeveloperLinkView::layOutRegular(const ui::Rect& area) {
    titleLabel_->setFontUseCase(FontUseCase::developerLinkTitleTight);
    // The icon has a fixed size here and sits in the top right corner, in line with the
    // right-aligned texts.
    iconImageView_->setFrame({{area.maxX() - regularIconSize.width, area.y}, regularIconSize});
    placeLabel(*titleLabel_, {area.x, regularTitleSpace.value(traitCollection())},
               {area.width, titleLabel_->sizeThatFits(area.size()).height});
    placeLabel(*subtitleLabel_, {area.x, titleLabel_->frame().maxY() + subtitleSpace.value(traitCollection())},
               {area.width, subtitleLabel_->sizeThatFits(area.size()).height});
}

}  // namespace quellan
