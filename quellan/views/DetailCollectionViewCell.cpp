/*
 * Shows a title with an optional subtitle, image, accessory and dividers in a list cell. The
 * setters store content in the subviews and request a layout, which places image and accessory
 * first and gives the texts the room between them. The static itemSize() calculates the height
 * without a cell, and sizeThatFits() feeds it the cell's own content. Its spacing rules mirror
 * those of layoutSubviews(), so a change to one needs the same change in the other. Selection is
 * shown by making the content view transparent over a colored background.
 */
#include "quellan/views/DetailCollectionViewCell.h"

#include <algorithm>

#include "platform/input/GestureRecognizer.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextMeasure.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/theme/Theme.h"

namespace quellan {

namespace {

constexpr FontUseCase subtitleFont = FontUseCase::standardFootnote;
constexpr Dimension subtitleSpace{20, subtitleFont};                      // from the title's last baseline
constexpr Dimension subtitleBottomSpace{20, ui::TextStyle::subheadline};  // below the subtitle's baseline
constexpr double dividerHeight = 0.5;
constexpr double disabledAlpha = 0.5;

}  // namespace

// constinit guarantees initialization at compile time, so other static objects can use this and
// the style below regardless of initialization order.
constinit const ui::CellClass DetailCollectionViewCell::cellClass{"DetailCollectionViewCell",
                                                                  ui::makeCell<DetailCollectionViewCell>};

constinit const DetailCollectionViewCell::Style DetailCollectionViewCell::standardStyle{
    .titleFont = FontUseCase::productSectionTitle,
    .titleTopSpace = {32, FontUseCase::productSectionTitle},
    .titleBottomSpace = {16, FontUseCase::productSectionTitle},
};

ui::Size DetailCollectionViewCell::itemSize(const Content& content, const ui::TraitCollection& traits, ui::Size fitting,
                                            const Style& style) {
    const ui::EdgeInsets& margins = content.layoutMargins;
    // Without an image the size is empty, so it never decides the height below.
    ui::Size image = content.image ? content.image->size() : ui::Size();
    double width = fitting.width - margins.left - margins.right;
    if (content.image) width -= image.width + defaultImageRightMargin;

    ui::Font font = style.titleFont.font(ui::systemTextTraits());
    // A plain title takes precedence over an attributed one, and without either the height is 0.
    double title = content.title             ? ui::textSize(*content.title, font, width).height
                   : content.attributedTitle ? ui::textSize(*content.attributedTitle, width, 0, font).height
                                             : 0;
    // The top space reaches down to the first baseline and so already includes the first line.
    // Only further lines add height: with a line height of 20, a title of three lines adds 60 - 20
    // = 40.
    double texts = margins.top + style.titleTopSpace.value(traits) + title - font.lineHeight();
    // A subtitle replaces the title's bottom space by its own two distances. They are fixed for
    // the text size; the subtitle's text is not measured.
    texts += content.hasSubtitle ? subtitleSpace.value(traits) + subtitleBottomSpace.value(traits)
                                 : style.titleBottomSpace.value(traits);
    // The flags count as 0 or 1, so two dividers add 1 point.
    double dividers = dividerHeight * (content.hasTopDivider + content.hasBottomDivider);
    // Texts and image stand side by side, so the taller one determines the height.
    return {fitting.width, std::max(texts, image.height) + dividers + margins.top + margins.bottom};
}

DetailCollectionViewCell::DetailCollectionViewCell(const Style& style)
    : style_(style),
      titleLabel_(make<DynamicTypeLabel>(style.titleFont, 0, ui::LineBreak::wordWrap)),
      subtitleLabel_(make<DynamicTypeLabel>(subtitleFont, 0, ui::LineBreak::wordWrap)) {
    contentView().setBackgroundColor(ui::Color::white());
    imageView_->setBackgroundColor({});
    imageView_->setContentMode(ui::ContentMode::aspectFit);
    subtitleLabel_->setTextColor(Theme::secondaryTextColor);
    for (const auto& text : {titleLabel_, subtitleLabel_})
        text->setTextAlignment(ui::TextAlignment::left);  // the image is on the left in right-to-left languages, too
    contentView().addSubviews({imageView_, titleLabel_, subtitleLabel_});
    // Both dividers exist from the start and are only shown or hidden later, so a reused cell
    // creates no views.
    for (const auto& divider : {topDivider_.view, bottomDivider_.view}) {
        divider->setStyle(DividerView::Style::dividerOnly);
        divider->setBackgroundColor(DividerView::separatorColor);
        divider->setHidden(true);
        contentView().addSubview(divider);
    }
    selectionView_->setBackgroundColor(Theme::cellDividerColor);
    selectionView_->setUserInteractionEnabled(false);
    // Installs the selection view as the selected background, so cells are selectable by default.
    setSelectable(true);
}

// Content.

void DetailCollectionViewCell::setTitle(std::optional<std::string> title) {
    titleLabel_->setText(std::move(title));
    setNeedsLayout();
}

void DetailCollectionViewCell::setSubtitle(std::optional<std::string> subtitle) {
    subtitleLabel_->setText(std::move(subtitle));
    setNeedsLayout();
}

void DetailCollectionViewCell::setImage(Ref<ui::Image> image) {
    imageView_->setImage(std::move(image));
    setNeedsLayout();
}

// Null restores the default margin.
void DetailCollectionViewCell::setImageMarginRight(std::optional<double> margin) {
    imageMarginRight_ = margin;
    setNeedsLayout();
}

// The accessory is on the right in right-to-left languages, too, so a chevron must not be mirrored.
void DetailCollectionViewCell::setAccessoryView(Ref<ui::View> view) {
    if (view) view->setLayoutDirectionOverride(ui::LayoutDirection::leftToRight);
    accessory_.setView(std::move(view));
    setNeedsLayout();
}

// Null removes the accessory. The call goes through setAccessoryView(), so accessories made from a
// type get the fixed layout direction, too.
void DetailCollectionViewCell::setAccessoryType(const std::optional<AccessoryType>& type) {
    setAccessoryView(type ? type->makeAccessoryView() : nullptr);
}

// Null insets make the line span the area within the margins; given insets are measured from the
// cell's edges instead.
void DetailCollectionViewCell::setDivider(Divider& divider, bool isShown, const DividerInsets& insets) {
    divider.view->setHidden(!isShown);
    divider.insets = insets;
    setNeedsLayout();
}

// A reused cell still carries the previous item's content, so each optional part is cleared and
// the text colors return to their defaults. A new setter for an item's content needs its reset
// here, or the old value shows up in another item.
void DetailCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    setImage(nullptr);
    setImageMarginRight({});
    setTitle({});
    setSubtitle({});
    setAccessoryView(nullptr);
    setAccessoryAction(nullptr);
    titleLabel_->setTextColor(ui::Color::black());
    subtitleLabel_->setTextColor(Theme::secondaryTextColor);
    setTopDivider(false);
    setBottomDivider(false);
}

// Touches.

void DetailCollectionViewCell::setSelectable(bool isSelectable) {
    setSelectedBackgroundView(isSelectable ? selectionView_ : nullptr);
}

// The labels have a disabled look of their own; the image has none here and is dimmed to half
// instead.
void DetailCollectionViewCell::setDisabled(bool isDisabled) {
    titleLabel_->setEnabled(!isDisabled);
    subtitleLabel_->setEnabled(!isDisabled);
    imageView_->setAlpha(isDisabled ? disabledAlpha : 1);
    setUserInteractionEnabled(!isDisabled);
}

// Creates the recognizer with the first handler, since in a list it would take the taps from the list.
void DetailCollectionViewCell::setSelectionHandler(std::function<void()> handler) {
    selectionHandler_ = std::move(handler);
    // The exchange returns the previous value, so only the first call goes on to add a recognizer.
    // Later calls just replace the handler, and a null handler leaves the recognizer in place
    // without effect.
    if (std::exchange(recognizesTaps_, true)) return;
    auto tap = make<ui::TapGestureRecognizer>();
    tap->addTarget(*this, [this](ui::GestureRecognizer&) {
        // Calls a copy, so the handler may replace or clear selectionHandler_ while it runs
        // without destroying itself.
        if (auto selected = selectionHandler_) selected();
    });
    addGestureRecognizer(tap);
}

void DetailCollectionViewCell::setSelected(bool selected) {
    CollectionViewCell::setSelected(selected);
    showSelected(selected);
}

void DetailCollectionViewCell::setHighlighted(bool highlighted) {
    CollectionViewCell::setHighlighted(highlighted);
    showSelected(highlighted);
}

// Makes the content view transparent, so that the selection behind it is visible.
void DetailCollectionViewCell::showSelected(bool isSelected) {
    contentView().setBackgroundColor(isSelected ? ui::Color::clear() : ui::Color::white());
}

// Layout.

ui::Size DetailCollectionViewCell::sizeThatFits(ui::Size available) {
    return itemSize({.image = imageView_->image(),
                     .title = titleLabel_->text(),
                     .hasSubtitle = subtitleLabel_->text().has_value(),
                     .hasTopDivider = showsTopDivider(),
                     .hasBottomDivider = showsBottomDivider(),
                     .layoutMargins = layoutMargins()},
                    traitCollection(), available, style_);
}

// The order matters: image and accessory narrow the range from `start` to `end` before the texts
// are measured in it, and the title is placed before the subtitle, whose position depends on it.
void DetailCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    ui::TraitCollection traits = traitCollection();
    ui::Rect area = marginRect(*this);
    double start = area.x, end = area.maxX();

    auto image = imageView_->image();
    ui::Size size = image ? image->size() : ui::Size();
    // Centered vertically in the margins: with the middle at 30, an image 40 high starts at y =
    // 10. Without an image the frame is empty.
    imageView_->setFrame(image ? ui::Rect({area.x, area.midY() - size.height / 2}, size) : ui::Rect());
    if (image) start += size.width + imageMarginRight_.value_or(defaultImageRightMargin);
    if (accessory_.isShown()) {
        // Must come before the next line, which reads the width of the frame set here.
        layOutAccessory(area);
        end -= accessoryView()->frame().width + defaultAccessoryMargin;
    }

    // A wide image and accessory can use up the whole row; the room is then 0 wide, not negative.
    ui::Size room{std::max(end - start, 0.0), area.height};
    placeLabel(*titleLabel_, {start, area.y + style_.titleTopSpace.value(traits)}, titleLabel_->sizeThatFits(room));
    subtitleLabel_->setHidden(!subtitleLabel_->text());
    placeLabel(*subtitleLabel_, {start, titleLabel_->lastBaselineMaxY() + subtitleSpace.value(traits)},
               subtitleLabel_->sizeThatFits(room));
    // The dividers lie on the cell's outer edges, outside the vertical margins: the top one at 0,
    // the bottom one 0.5 above the lower edge.
    layOutDivider(topDivider_, area, 0);
    layOutDivider(bottomDivider_, area, bounds().height - dividerHeight);
}

// Aligns the accessory with the title's baseline, or centers it vertically if there is a subtitle.
void DetailCollectionViewCell::layOutAccessory(const ui::Rect& area) {
    ui::View& view = *accessoryView();
    ui::Size size = view.sizeThatFits(area.size());
    double baseline = area.y + style_.titleTopSpace.value(traitCollection());
    // With the title's baseline at 32, an accessory 20 high whose own baseline is 5 above its
    // bottom gets y = 32 - 20 + 5 = 17, which puts both baselines at 32. With a subtitle, in a
    // cell 80 high, it gets (80 - 20) / 2 = 30.
    double y = subtitleLabel_->text() ? (bounds().height - size.height) / 2
                                      : baseline - size.height + view.lastBaselineFromBottom();
    view.setFrame({area.maxX() - size.width, y, std::min(size.width, area.width), size.height});
}

// Only the horizontal extent is taken from the area or the insets. In a cell 320 wide, insets of
// 16 left and 0 right give a line from 16 with a width of 304.
void DetailCollectionViewCell::layOutDivider(const Divider& divider, const ui::Rect& area, double y) {
    ui::Rect line = divider.insets ? bounds().inset({0, divider.insets->left, 0, divider.insets->right}) : area;
    divider.view->setFrame({line.x, y, line.width, dividerHeight});
}

}  // namespace quellan
