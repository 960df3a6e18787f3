/*
 * Lays out a form row from baseline distances that follow the text size, and passes the user's
 * edits on to a callback. size() and layOutTexts() share fieldHeight(), so a change there affects
 * the measured row and the placed field together. Changes to the caption request a new layout. The
 * dividers are created once with the cell and afterwards only shown, hidden or moved.
 */
#include "quellan/views/TextInputCollectionViewCell.h"

#include <cmath>

#include "platform/graphics/Pixels.h"
#include "platform/text/ContentSizePreference.h"
#include "platform/text/TextField.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/DividerView.h"

namespace quellan {

namespace {

constexpr FontUseCase textFont = FontUseCase::standardBody;
constexpr Dimension firstBaselineSpace{30, textFont};
constexpr Dimension belowBaselineSpace{18, textFont};
constexpr double labelTextFieldSpacing = 20;
constexpr double dividerHeight = 0.5;

// The height of a row without dividers: 30 + 18 = 48 where the dimensions are not scaled.
double fieldHeight(const ui::TraitCollection& traits) {
    return firstBaselineSpace.value(traits) + belowBaselineSpace.value(traits);
}

}  // namespace

constinit const ui::CellClass TextInputCollectionViewCell::cellClass{"TextInputCollectionViewCell",
                                                                     ui::makeCell<TextInputCollectionViewCell>};

ui::Size TextInputCollectionViewCell::size(double width, bool topDivider, bool bottomDivider,
                                           const PageTraitEnvironment& page) {
    // Each flag counts as 0 or 1, so an unscaled row with both dividers is 48 + 2 * 0.5 = 49 high.
    return {width, fieldHeight(page.traitCollection()) + (topDivider + bottomDivider) * dividerHeight};
}

TextInputCollectionViewCell::TextInputCollectionViewCell()
    : textLabel_(make<DynamicTypeLabel>(textFont)),
      textInputField_(make<ui::TextField>()),
      topDivider_(addDivider()),
      bottomDivider_(addDivider()) {
    // The initializers above may call addDivider() because it needs only the content view of the
    // base class, which is constructed first. The dividers are thus added before the texts and lie
    // behind them.
    contentView().setBackgroundColor(ui::Color::white());
    contentView().addSubviews({textLabel_, textInputField_});
    textInputField_->setFont(textFont.font(ui::systemTextTraits()));
    textInputField_->setShrinksToFit(true);
    textInputField_->addTarget(*this, ui::ControlEvent::editingChanged, [this](ui::Control&) {
        // The local copy keeps the callback alive while it runs, even if it replaces or clears
        // textChangedCallback_.
        if (auto callback = textChangedCallback_) callback(textInputField_->text());
    });
}

Ref<DividerView> TextInputCollectionViewCell::addDivider() {
    auto divider = make<DividerView>();
    divider->setStyle(DividerView::Style::dividerOnly);
    divider->setBackgroundColor(DividerView::separatorColor);
    divider->setHidden(true);
    contentView().addSubview(divider);
    return divider;
}

// Caption and field.

std::optional<std::string> TextInputCollectionViewCell::labelText() const { return textLabel_->text(); }

void TextInputCollectionViewCell::setLabelText(std::optional<std::string> text) {
    textLabel_->setText(std::move(text));
    setNeedsLayout();
}

void TextInputCollectionViewCell::setMinTextLabelWidth(std::optional<double> width) {
    minTextLabelWidth_ = width;
    setNeedsLayout();
}

const std::string& TextInputCollectionViewCell::textInputValue() const { return textInputField_->text(); }
void TextInputCollectionViewCell::setTextInputValue(const std::string& text) { textInputField_->setText(text); }
bool TextInputCollectionViewCell::isSecureTextEntry() const { return textInputField_->isSecure(); }
void TextInputCollectionViewCell::setSecureTextEntry(bool isSecure) { textInputField_->setSecure(isSecure); }

// Dividers.

bool TextInputCollectionViewCell::showsTopDivider() const { return !topDivider_->isHidden(); }
bool TextInputCollectionViewCell::showsBottomDivider() const { return !bottomDivider_->isHidden(); }
void TextInputCollectionViewCell::setShowsTopDivider(bool shows) { topDivider_->setHidden(!shows); }
void TextInputCollectionViewCell::setShowsBottomDivider(bool shows) { bottomDivider_->setHidden(!shows); }

// Reuse and layout.

void TextInputCollectionViewCell::prepareForReuse() {
    CollectionViewCell::prepareForReuse();
    // Removed before the text is cleared, so that the clearing cannot be reported to the row's
    // former user.
    setTextChangedCallback(nullptr);
    setTextInputValue({});
    setLabelText({});
    setMinTextLabelWidth({});
    // The cell sets no delegate itself. One set through textInputField() belongs to the former use
    // of the cell.
    textInputField_->setDelegate(nullptr);
}

void TextInputCollectionViewCell::layoutSubviews() {
    CollectionViewCell::layoutSubviews();
    layOutTexts();
    place(*topDivider_, bounds().minY(), topDividerInsets_);
    // Moved up by its own height, so that it ends at the cell's lower edge.
    place(*bottomDivider_, bounds().maxY() - dividerHeight, bottomDividerInsets_);
}

void TextInputCollectionViewCell::layOutTexts() {
    ui::Rect area = marginRect(*this);
    double baseline = area.y + firstBaselineSpace.value(traitCollection());
    // Takes positions for left-to-right reading and mirrors them if needed, so the code below can
    // treat x as the leading edge. Within this method it hides the member function of the same
    // name.
    auto place = [&](ui::View& view, double x, double top, ui::Size size) {
        view.setFrame(ui::mirrored({{x, top}, size}, bounds(), layoutDirection()));
    };

    // A caption 61.3 wide gets 62, or 80 if the minimum is 80. The field starts 20 after that.
    ui::Size label = textLabel_->sizeThatFits(area.size());
    // Whole points, so that the field is sharp in both reading directions.
    label.width = std::ceil(std::max(label.width, minTextLabelWidth_.value_or(0)));
    place(*textLabel_, area.x, baseline - textLabel_->firstBaselineFromTop(), label);

    // The field centers its text. Whole distances to its edges align the baselines of both texts to the pixel.
    ui::Font font = textInputField_->font();
    double x = area.x + label.width + labelTextFieldSpacing;
    // The space above and below the font's line. With a row of 48 and a line of 20.3, half the
    // rest is 13.85, rounded down to 13, so the field is 20.3 + 26 = 46.3 high.
    double room = std::floor((fieldHeight(traitCollection()) - font.lineHeight()) / 2);
    // A long caption can use up the row. The field then gets a width of 0 instead of a negative
    // one.
    place(*textInputField_, x, baseline - font.ascender() - room,
          {std::max(area.maxX() - x, 0.0), font.lineHeight() + 2 * room});
}

void TextInputCollectionViewCell::place(DividerView& divider, double y, const std::optional<ui::EdgeInsets>& insets) {
    // Mirroring makes left the leading side. In a cell 300 wide, insets of 20 left and 0 right
    // give a line from 20 to 300, or from 0 to 280 when reading right to left.
    ui::Rect line = ui::mirrored(bounds().inset(insets.value_or(layoutMargins())), bounds(), layoutDirection());
    divider.setFrame({line.x, y, line.width, dividerHeight});
}

void TextInputCollectionViewCell::traitCollectionDidChange(const ui::TraitCollection* previous) {
    CollectionViewCell::traitCollectionDidChange(previous);
    // The field holds a finished font rather than a use case, so it needs a new one when the
    // traits change.
    textInputField_->setFont(textFont.font(ui::systemTextTraits()));
}

}  // namespace quellan
