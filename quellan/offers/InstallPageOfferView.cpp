/*
 * Stacks a title, a subtitle, the app's icon, title and description and the offer button, and lays
 * a progress view over the icon once there is progress. layoutSubviews() goes down the page and
 * derives each position from the baseline or edge of the element above, so the order of its steps
 * matters. sizeThatFits() adds up the same distances without placing anything, so a change to the
 * spacing in one of them is needed in the other too.
 */
#include "quellan/offers/InstallPageOfferView.h"

#include <algorithm>

#include "quellan/theme/Dimension.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

// Vertical distances between baselines or edges, from top to bottom.
constexpr Dimension subtitleSpace{28, FontUseCase::installPageOfferSubtitle};
constexpr Dimension subtitleLineSpace{20, FontUseCase::installPageOfferSubtitle};
constexpr Dimension iconSpace{24, FontUseCase::installPageOfferSubtitle};
constexpr Dimension appTitleSpace{40, FontUseCase::installPageOfferAppTitle};
constexpr Dimension descriptionSpace{28, FontUseCase::installPageOfferAppDescription};
constexpr Dimension offerButtonSpace{20, FontUseCase::installPageOfferAppDescription};

double subtitleInset(const ui::TraitCollection& traits) { return isRegularPad(traits) ? 112 : 40; }

Ref<DynamicTypeLabel> centeredLabel(const FontUseCase& useCase, int lines) {
    auto label = make<DynamicTypeLabel>(useCase, lines);
    label->setTextAlignment(ui::TextAlignment::center);
    return label;
}

double fittingHeight(ui::View& label, double width, const ui::Rect& area) {
    return label.sizeThatFits({width, area.height}).height;
}

// Lays out a label in the area, with `inset` on its left and right.
void placeLine(ui::View& label, double firstBaseline, double inset, const ui::Rect& area) {
    // In an area that is 320 wide, an inset of 40 leaves 320 - 80 = 240 for the label.
    double width = area.width - 2 * inset;
    placeLabel(label, {area.x + inset, firstBaseline}, {width, fittingHeight(label, width, area)});
}

}  // namespace

InstallPageOfferView::InstallPageOfferView(const ui::Rect& frame)
    : View(frame),
      titleLabel_(centeredLabel(FontUseCase::installPageOfferTitle, 1)),
      subtitleLabel_(centeredLabel(FontUseCase::installPageOfferSubtitle, 3)),
      appTitleLabel_(centeredLabel(FontUseCase::installPageOfferAppTitle, 1)),
      appDescriptionLabel_(centeredLabel(FontUseCase::installPageOfferAppDescription, 2)) {
    for (const auto& label : {subtitleLabel_, appDescriptionLabel_}) label->setTextColor(Theme::secondaryTextColor);
    addSubviews({titleLabel_, subtitleLabel_, iconView_, appTitleLabel_, appDescriptionLabel_, offerButton_});
}

// The former view is removed first, so there are never two progress views over the icon. Null only
// removes it.
void InstallPageOfferView::setProgressView(Ref<InstallProgressView> view) {
    if (progressView_) progressView_->removeFromSuperview();
    progressView_ = std::move(view);
    if (progressView_) addSubview(progressView_);
}

// Creates the progress view at the first call. The corners are copied from the icon at each call,
// so a changed icon shape is picked up with the next progress.
void InstallPageOfferView::setProgress(double progress) {
    if (!progressView_) {
        setProgressView(make<InstallProgressView>(iconView_->frame()));
        progressView_->setClipsToBounds(true);
    }
    roundCorners(*progressView_, iconView_->corner().radius, iconView_->corner().style);
    progressView_->setProgress(progress);
    setNeedsLayout();
}

void InstallPageOfferView::addOfferTarget(Weak<ui::Object> target, std::function<void(ui::Control&)> action) {
    offerButton_->addTarget(std::move(target), ui::ControlEvent::touchUpInside, std::move(action));
}

// The event must be the same as in addOfferTarget(), since the target was registered for that one.
void InstallPageOfferView::removeOfferTarget(const ui::Object* target) {
    offerButton_->removeTarget(target, ui::ControlEvent::touchUpInside);
}

void InstallPageOfferView::layoutSubviews() {
    ui::TraitCollection traits = traitCollection();
    bool isWide = isRegularPad(traits);
    ui::Rect area = marginRect(*this);
    titleLabel_->setFrame({area.origin(), {area.width, fittingHeight(*titleLabel_, area.width, area)}});
    placeLine(*subtitleLabel_, titleLabel_->lastBaselineMaxY() + subtitleSpace.value(traits), subtitleInset(traits),
              area);

    ui::Size icon = iconSize();
    double iconTop = subtitleLabel_->lastBaselineMaxY() + iconSpace.value(traits);
    iconView_->setFrame({{area.midX() - icon.width / 2, iconTop}, icon});
    // The progress view follows the icon here, as the frame it was created with may be outdated
    // after a layout.
    if (progressView_) progressView_->setFrame(iconView_->frame());

    placeLine(*appTitleLabel_, iconView_->frame().maxY() + appTitleSpace.value(traits), 0, area);
    if (appDescriptionLabel_->text()) {
        placeLine(*appDescriptionLabel_, appTitleLabel_->lastBaselineMaxY() + descriptionSpace.value(traits),
                  isWide ? 72 : 0, area);
    } else {
        // The empty frame marks the description as absent. The choice of the text above the button
        // depends on it, and a frame left from an earlier description would push the button down.
        appDescriptionLabel_->setFrame({});
    }

    if (offerButton_->isHidden()) {
        offerButton_->setFrame({});
        return;
    }
    ui::View& lastText = appDescriptionLabel_->frame().isEmpty() ? *appTitleLabel_ : *appDescriptionLabel_;
    ui::Size button = offerButton_->intrinsicContentSize();
    double buttonTop = lastText.lastBaselineMaxY() + offerButtonSpace.value(traits);
    offerButton_->setFrame({{area.midX() - button.width / 2, buttonTop}, button});
}

ui::Size InstallPageOfferView::sizeThatFits(ui::Size available) {
    ui::TraitCollection traits = traitCollection();
    double subtitle =
        subtitleLabel_->sizeThatFits({available.width - 2 * subtitleInset(traits), available.height}).height;
    // The first baseline of the subtitle is already counted by subtitleSpace, so only the distance
    // from there to its last baseline is added. It is at least subtitleLineSpace, so that a
    // subtitle with one line takes as much room as one with two.
    double moreLines = std::max(betweenBaselines(subtitle, subtitleLabel_->font()), subtitleLineSpace.value(traits));
    double height = titleLabel_->firstBaselineFromTop() + subtitleSpace.value(traits) + moreLines +
                    iconSpace.value(traits) + iconHeight + appTitleSpace.value(traits);
    if (appDescriptionLabel_->text()) {
        // The space is measured between baselines, so the parts of the label above its first and
        // below its last baseline are taken off. With a space of 28, a label 38 high, 12 above the
        // first baseline and 5 below the last, this adds 28 - 12 + 38 - 5 = 49.
        height += descriptionSpace.value(traits) - appDescriptionLabel_->firstBaselineFromTop() +
                  appDescriptionLabel_->sizeThatFits(available).height - appDescriptionLabel_->lastBaselineFromBottom();
    }
    // A hidden button takes no space, just as in layoutSubviews().
    if (!offerButton_->isHidden()) {
        height += offerButtonSpace.value(traits) + offerButton_->intrinsicContentSize().height;
    }
    return {available.width, height};
}

}  // namespace quellan
