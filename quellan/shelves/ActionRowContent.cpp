/*
 * Builds a row out of an optional artwork, a title, an optional accessory and a thin separator,
 * and positions them by hand. apply() fills in the title, the accessory and the margins, and
 * placeSeparator() then derives the separator's inset from those margins, so it has to run second.
 * The setters that affect geometry store their value and request a layout pass. layoutSubviews()
 * works inward from both ends, which leaves the title the space that artwork and accessory do not
 * take.
 */
#include "quellan/shelves/ActionRowContent.h"

#include "platform/graphics/Pixels.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/theme/LabelPlacement.h"
#include "quellan/views/ArtworkView.h"
#include "quellan/views/DividerView.h"

namespace quellan {

namespace {

constexpr double artworkTextMargin = 28;  // between the artwork and the title
constexpr double separatorHeight = 0.5;

// The disclosure style applies at any width, while disclosureWhenCompact counts only if the page's
// horizontal size class is compact.
bool showsDisclosure(const Action& action, const PageTraitEnvironment& page) {
    if (contains(action.presentationStyle, ActionPresentationStyle::disclosure)) return true;
    return contains(action.presentationStyle, ActionPresentationStyle::disclosureWhenCompact) &&
           page.traitCollection().horizontalSizeClass == ui::SizeClass::compact;
}

// Tests only whether a text is present, so an empty string still counts as text. Without text and
// disclosure the result is nullopt, which removes the accessory.
std::optional<AccessoryType> accessory(const std::optional<std::string>& text, bool showsDisclosure) {
    if (text && showsDisclosure) return AccessoryType{AccessoryType::TextDisclosure{*text}};
    if (text) return AccessoryType{AccessoryType::Text{*text}};
    if (showsDisclosure) return AccessoryType{AccessoryType::Symbol::disclosureIndicator};
    return {};
}

}  // namespace

HorizontalShelfLayout ActionRowContent::horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                              const PageTraitEnvironment&, ui::Size fitting) {
    // Margins and spacing keep their defaults because each item spans the full fitting width and
    // apply() gives the row the page's margins.
    return {.itemSize = {fitting.width, preferredHeight}, .rowsPerColumn = rowsPerColumn};
}

ActionRowContent::ActionRowContent()
    : textLabel_(make<DynamicTypeLabel>(FontUseCase::actionCellText)), separatorView_(make<ui::View>()) {
    // Lets the row follow later size changes of its parent, which may set the frame just once, as
    // ActionTableViewCell does.
    setAutoresizing({true, true});
    separatorView_->setBackgroundColor(DividerView::separatorColor);
    textLabel_->setFollowsTint(true);
    addSubviews({separatorView_, textLabel_});
}

void ActionRowContent::apply(const Action& action, const std::optional<std::string>& accessoryText,
                             const PageTraitEnvironment& page) {
    textLabel_->setText(action.title);
    textLabel_->setTextColor(ui::Color::black());
    // Set on every call, as the row may have shown an action with another style before.
    textLabel_->setFollowsTint(contains(action.presentationStyle, ActionPresentationStyle::tintedTitle));
    setAccessoryType(accessory(accessoryText, showsDisclosure(action, page)));
    setLayoutMargins(page.pageMarginInsets());
}

void ActionRowContent::setSeparatorInset(const ui::EdgeInsets& inset) {
    separatorInset_ = inset;
    setNeedsLayout();
}

// In vertical sections, the separator extends to the end of the row.
void ActionRowContent::placeSeparator(ModelViewLayoutAxis axis, bool isLastItem) {
    ui::EdgeInsets inset = layoutMargins();
    if (axis == ModelViewLayoutAxis::vertical) inset.right = 0;
    // `right` means the end of the row in right-to-left layouts too, because layoutSubviews()
    // mirrors the finished line.
    setSeparatorInset(inset);
    separatorView_->setHidden(isLastItem);
}

void ActionRowContent::setAccessoryType(std::optional<AccessoryType> type) {
    if (type == accessoryType_) return;
    accessoryType_ = std::move(type);
    setAccessoryView(accessoryType_ ? accessoryType_->makeAccessoryView() : nullptr);
}

void ActionRowContent::setAccessoryView(Ref<ui::View> view) {
    accessory_.setView(std::move(view));
    // Applies the remembered hidden state to the new view and also requests the layout that the
    // change of view needs.
    setAccessoryHidden(isAccessoryHidden_);
}

void ActionRowContent::setAccessoryHidden(bool isHidden) {
    isAccessoryHidden_ = isHidden;
    if (accessoryView()) accessoryView()->setHidden(isHidden);
    setNeedsLayout();
}

void ActionRowContent::setHasArtwork(bool hasArtwork) {
    // An unchanged state keeps the existing artwork view along with whatever it displays.
    if (hasArtwork == bool(artworkView_)) return;
    if (hasArtwork) {
        artworkView_ = make<ArtworkView>();
        artworkView_->setBackgroundColor({});
        addSubview(artworkView_);
    } else {
        artworkView_->removeFromSuperview();
        artworkView_ = nullptr;
    }
    setNeedsLayout();
}

void ActionRowContent::layoutSubviews() {
    ui::Rect all = bounds(), area = marginRect(*this);
    // Frames are computed as if for left-to-right and mirrored within the bounds at the end. Each
    // view is centred vertically in the margin area.
    auto place = [&](ui::View& view, double x, ui::Size size) {
        view.setFrame(ui::mirrored({{x, area.midY() - size.height / 2}, size}, all, layoutDirection()));
    };
    double start = area.minX(), end = area.maxX();
    if (artworkView_) {
        place(*artworkView_, start, artworkSize);
        // With an area that starts at 20, the title begins at 20 + 22 + 28 = 70.
        start += artworkSize.width + artworkTextMargin;
    }
    if (accessory_.isShown()) {
        // The accessory is measured before the title and may use all the space after the artwork.
        ui::Size size = accessory_.fittingSize({end - start, area.height}, *textLabel_);
        place(*accessoryView(), end - size.width, size);
        end -= size.width + AccessorySlot::margin;
    }
    // A wide accessory can push `end` before `start`; the title then gets a width of zero instead
    // of a negative one.
    double width = std::max(end - start, 0.0);
    place(*textLabel_, start, {width, textLabel_->sizeThatFits({width, area.height}).height});

    // Measured from the bounds, not the margin area: in a row 375 wide with insets of 20 and 0,
    // the line starts at 20 and is 355 wide.
    ui::Rect line(separatorInset_.left, all.maxY() - separatorHeight,
                  all.width - separatorInset_.left - separatorInset_.right, separatorHeight);
    separatorView_->setFrame(ui::mirrored(line, all, layoutDirection()));
}

}  // namespace quellan
