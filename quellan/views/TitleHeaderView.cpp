/*
 * Defines the header styles and derives heights and positions from the distances between
 * baselines. The static height() measures from a string and a style, and sizeThatFits() passes the
 * view's own content to it. layoutSubviews() goes through the same spaces from top to bottom, so a
 * space added to the styles has to be counted in both places. setStyle() carries a style over to
 * the labels, creating or dropping the detail label as needed.
 */
#include "quellan/views/TitleHeaderView.h"

#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/HeaderLayout.h"

namespace quellan {

namespace {

constexpr auto large = FontUseCase::titleHeaderExtraLargeTitle;
constexpr auto small = FontUseCase::titleHeaderSmallTitle;
constexpr auto medium = FontUseCase::titleHeaderTitle;
// Only scales the extra top space of purchasesSection; no label is given this font.
constexpr FontUseCase tightBody{FontUseCase::PreferredFont{ui::TextStyle::body, {.tightLeading = true}}};

// Shared by the section styles, which differ only in the space above the text and in the
// separator.
constexpr TitleHeaderView::TextConfiguration sectionTitle(std::optional<Dimension> topSpace = {}) {
    return {.textColor = ui::Color::black(),
            .fontUseCase = medium,
            .firstLineSpace = {32, medium},
            .topSpace = topSpace,
            .bottomSpace = Dimension::bodySpace16};
}

}  // namespace

constinit const TitleHeaderView::Style TitleHeaderView::Style::page{
    .titleConfiguration = {.textColor = ui::Color::black(),
                           .fontUseCase = large,
                           .firstLineSpace = {36, large},
                           .bottomSpace = {18, large}}};

// Unscaled and without margins, this style is 31 + 24 for the title plus 39 + 5 for the detail, 99
// in all. The page style comes to 36 + 18 = 54.
constinit const TitleHeaderView::Style TitleHeaderView::Style::pageWithDetail{
    .titleConfiguration = {.textColor = ui::Color::black(),
                           .fontUseCase = large,
                           .firstLineSpace = {31, large},
                           .bottomSpace = {24, large}},
    .detailConfiguration = TextConfiguration{.textColor = Theme::secondaryTextColor,
                                             .fontUseCase = small,
                                             .firstLineSpace = {39, small},
                                             .bottomSpace = {5, small}}};

// With constinit the styles exist before any dynamic initialization, so a header can copy its
// default style at any time.
constinit const TitleHeaderView::Style TitleHeaderView::Style::section{.titleConfiguration = sectionTitle()};
constinit const TitleHeaderView::Style TitleHeaderView::Style::sectionWithSeparator{
    .titleConfiguration = sectionTitle(), .hasSeparator = true};
constinit const TitleHeaderView::Style TitleHeaderView::Style::purchasesSection{
    .titleConfiguration = sectionTitle(Dimension{10, tightBody})};

constinit const ui::CellClass TitleHeaderView::cellClass{"TitleHeaderView", ui::makeCell<TitleHeaderView>};

// Measuring.

double TitleHeaderView::Style::height(double topMargin, double bottomMargin, const ui::TraitCollection& traits) const {
    const TextConfiguration& title = titleConfiguration;
    double height = topMargin + title.firstLineSpace.value(traits) + title.bottomSpace.value(traits) + bottomMargin;
    if (title.topSpace) height += title.topSpace->value(traits);
    // A topSpace in the detail configuration has no effect, neither here nor in the layout.
    if (detailConfiguration) {
        height += detailConfiguration->firstLineSpace.value(traits) + detailConfiguration->bottomSpace.value(traits);
    }
    return height;
}

// The style's height counts each text as one line; further lines are added.
double TitleHeaderView::height(double accessoryWidth, const ui::EdgeInsets& layoutMargins, double fittingWidth,
                               const std::optional<std::string>& title, int numberOfLines, const Style& style,
                               const ui::TraitCollection& traits) {
    double height = style.height(layoutMargins.top, layoutMargins.bottom, traits);
    // Written as a negation so that NaN is caught as well as zero and negative widths. There is
    // nothing to wrap then, and the height for single lines is returned.
    if (!title || title->empty() || !(fittingWidth > 0)) return height;

    const FontUseCase& useCase = style.titleConfiguration.fontUseCase;
    ui::Font font = useCase.font(traits);
    double width = fittingWidth - layoutMargins.left - layoutMargins.right;
    if (accessoryWidth > 0) {
        double titleWidth = ui::lineSize(*title, font).width;
        // With 300 of room, an accessory that is granted 60 leaves 300 - 60 - accessoryMargin for
        // the title. The title's width on one line has a say in how much is granted.
        width -= AccessorySlot::fittingWidth(accessoryWidth, width, titleWidth) + accessoryMargin;
    }
    ui::Size text = ui::textSize(*title, font, width, numberOfLines);
    // The style's spaces already contain the first line, so one line is taken off. At a line
    // height of 24, three lines add 72 - 24 = 48 and a single line adds nothing.
    return height + text.height - useCase.font(ui::systemTextTraits()).lineHeight();
}

ui::Size TitleHeaderView::sizeThatFits(ui::Size available) {
    // A type knows its width, so only a view that was set directly has to be measured.
    double accessoryWidth = accessoryType_    ? accessoryType_->width()
                            : accessoryView() ? accessoryView()->sizeThatFits(available).width
                                              : 0;
    return {available.width, height(accessoryWidth, layoutMargins(), available.width, titleLabel_->text(),
                                    titleLabel_->numberOfLines(), style_, traitCollection())};
}

// Content.

TitleHeaderView::TitleHeaderView(const ui::Rect& frame)
    : titleLabel_(make<DynamicTypeLabel>(style_.titleConfiguration.fontUseCase)),
      separatorView_(make<SeparatorView>()) {
    // The label above can already read style_, because style_ is declared before it and so is
    // initialized first.
    View::setFrame(frame);
    addSubviews({separatorView_, titleLabel_});
}

void TitleHeaderView::setStyle(const Style& style) {
    // Setting an equal style again leaves direct changes to the labels alone.
    if (style == style_) return;
    style_ = style;
    apply(style.titleConfiguration, *titleLabel_);
    if (!style.detailConfiguration) {
        setDetailLabel({});
    } else {
        // A change from one detail style to another keeps the label and its text. A style without
        // a detail drops both.
        if (!detailLabel_) setDetailLabel(make<DynamicTypeLabel>());
        apply(*style.detailConfiguration, *detailLabel_);
    }
    setHasSeparator(style.hasSeparator);
    setNeedsLayout();
}

void TitleHeaderView::apply(const TextConfiguration& configuration, DynamicTypeLabel& label) {
    label.setTextColor(configuration.textColor);
    label.setFontUseCase(configuration.fontUseCase);
}

void TitleHeaderView::setDetailLabel(Ref<DynamicTypeLabel> label) {
    if (detailLabel_) detailLabel_->removeFromSuperview();
    detailLabel_ = std::move(label);
    if (detailLabel_) addSubview(detailLabel_);
}

void TitleHeaderView::setSeparatorInset(const ui::EdgeInsets& inset) {
    separatorInset_ = inset;
    setNeedsLayout();
}

void TitleHeaderView::setAccessoryView(Ref<ui::View> view) {
    accessoryType_.reset();
    accessory_.setView(std::move(view));
    setNeedsLayout();
}

void TitleHeaderView::setAccessoryType(std::optional<AccessoryType> type) {
    // An equal type keeps the existing view. After setAccessoryView() the stored type is empty, so
    // passing an empty type then leaves that view in place.
    if (type == accessoryType_) return;
    setAccessoryView(type ? type->makeAccessoryView() : nullptr);
    // Stored last, because setAccessoryView() resets it.
    accessoryType_ = std::move(type);
}

std::optional<std::string> TitleHeaderView::accessibilityLabel() const {
    auto title = titleLabel_->text(), detail = detailLabel_ ? detailLabel_->text() : std::nullopt;
    if (title && detail) return *title + "," + *detail;
    // With only one of the texts, that one is returned; with neither, an empty string rather than
    // no value.
    return title ? title : detail.value_or("");
}

// Clears only the accessory and its action here; the style, the texts and the separator's settings
// carry over to the next use.
void TitleHeaderView::prepareForReuse() {
    ReusableView::prepareForReuse();
    setAccessoryView({});
    setAccessoryAction({});
}

// Layout.

void TitleHeaderView::layoutSubviews() {
    ReusableView::layoutSubviews();
    placeHeaderSeparator(*separatorView_, *this, separatorInset_);
    ui::Rect content = headerContentRect(*this);
    // Fitted before the texts, which get the width it leaves, but placed after them, since it
    // needs the title's baseline.
    ui::Size accessory = accessory_.fittingSize(content.size(), *titleLabel_);
    ui::Rect texts = accessory_.areaBeside(content, accessory);

    const TextConfiguration& title = style_.titleConfiguration;
    // Runs down the header. In the unscaled pageWithDetail style with content.y at 0, a detail of
    // one line has its baseline at 39, and the title follows at 39 + 5 + 31 = 75. The 24 below it
    // completes the 99 of the style's height.
    double baseline = content.y + (title.topSpace ? value(*title.topSpace) : 0);
    if (detailLabel_ && style_.detailConfiguration) {
        baseline += value(style_.detailConfiguration->firstLineSpace);
        ui::Size detail = detailLabel_->sizeThatFits(content.size());
        placeLabel(*detailLabel_, {texts.x, baseline}, {texts.width, detail.height});
        // Continues from the last line, so a detail of several lines pushes the title down.
        baseline = detailLabel_->lastBaselineMaxY() + value(style_.detailConfiguration->bottomSpace);
    }
    baseline += value(title.firstLineSpace);
    placeLabel(*titleLabel_, {texts.x, baseline}, {texts.width, titleLabel_->sizeThatFits(texts.size()).height});
    accessory_.place(content, baseline, accessory);
}

}  // namespace quellan
