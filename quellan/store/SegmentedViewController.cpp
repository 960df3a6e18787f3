/*
 * Keeps a list of segments and shows either the selected page or all pages as columns. Changes of
 * the segments, the index or the traits lead to showSegments(), which picks the pages and creates
 * those still needed; show() then swaps them in the view hierarchy, and the next layout pass gives
 * them frames. Segments and index can be set before the view is loaded, since viewDidLoad()
 * catches up. shownPages_ records what is on screen and decides which pages a memory warning may
 * drop.
 */
#include "quellan/store/SegmentedViewController.h"

#include <algorithm>

#include "platform/graphics/Pixels.h"
#include "quellan/theme/Dimension.h"

namespace quellan {

SegmentedViewController::SegmentedViewController(Ref<BasePresenter> presenter, Ref<ArtworkLoader> artworkLoader)
    : PresenterPage(std::move(presenter), std::move(artworkLoader)) {
    headerBackgroundView_->contentView().addSubview(selectorControl_);
    selectorControl_->addTarget(this, ui::ControlEvent::valueChanged,
                                [this](ui::Control&) { setSelectedIndex(selectorControl_->selectedIndex()); });
}

SegmentedViewController* segmentedViewController(const ui::ViewController& page) {
    // Starts at the parent, so a container passed as `page` doesn't find itself.
    for (ui::ViewController* each = page.parent(); each; each = each->parent()) {
        if (auto* container = dynamic_cast<SegmentedViewController*>(each)) return container;
    }
    return nullptr;
}

// Segments.

bool SegmentedViewController::isColumnar(const ui::TraitCollection& traits) const {
    // An empty list also counts as columnar on a regular pad; columnWidth() has to cope with it.
    return segments_.size() <= columnarMaxCount && isRegularPad(traits);
}

// Removes the old pages first, since the new ones may use the same presenters.
void SegmentedViewController::setSegments(std::vector<Segment> segments, int selectedIndex) {
    show({});
    segments_ = std::move(segments);
    selectorControl_->removeAllSegments();
    for (const Segment& segment : segments_)
        selectorControl_->insertSegment(segment.title, selectorControl_->numberOfSegments());

    int count = int(segments_.size());
    if (selectedIndex == noSelectedIndex) selectedIndex = selectedIndex_;
    // An index that doesn't fit the new segments falls back to the first: a kept index of 3
    // becomes 0 if there are only two. Without segments nothing is selected.
    if (selectedIndex < 0 || selectedIndex >= count) selectedIndex = count > 0 ? 0 : noSelectedIndex;
    setSelectedIndex(selectedIndex);
}

void SegmentedViewController::setSelectedIndex(int index) {
    selectedIndex_ = index;
    showSegments();
}

const Ref<ui::ViewController>& SegmentedViewController::viewController(int segment) {
    // A wrong index throws std::out_of_range. The returned reference points into segments_, so it
    // must not be kept across setSegments().
    auto& [title, load, page] = segments_.at(segment);
    if (!page) page = load();
    return page;
}

// Updates the pages and the control for the current segments and traits.
void SegmentedViewController::showSegments() {
    if (!isViewLoaded()) return;
    bool isColumnar = this->isColumnar();
    selectorControl_->setHidden(isColumnar || segments_.empty());
    selectorControl_->setSelectedIndex(selectedIndex_);

    Pages pages;
    // Only pages about to be shown are created here; a hidden segment costs nothing until it is
    // selected.
    for (int index = 0; index < int(segments_.size()); ++index) {
        if (isColumnar || index == selectedIndex_) pages.push_back(viewController(index));
    }
    show(std::move(pages));
}

// Inserts the pages behind the header and the loading or error view.
void SegmentedViewController::show(Pages pages) {
    // The exchange stores the new pages and walks over the old ones. Pages in both lists stay in
    // place: going from columns A, B, C to B alone removes A and C but leaves B untouched.
    for (const auto& page : std::exchange(shownPages_, pages)) {
        if (std::ranges::find(pages, page) != pages.end()) continue;
        page->view().removeFromSuperview();
        page->removeFromParent();
    }
    addChildren(pages);
    for (const auto& page : pages) {
        if (page->view().superview() != &view()) view().insertSubview(page->view(), 0);
    }
    if (isViewLoaded()) view().setNeedsLayout();
}

void SegmentedViewController::didReceiveMemoryWarning() {
    PresenterPage::didReceiveMemoryWarning();
    for (Segment& segment : segments_) {
        // A page dropped here is created anew by its loader when viewController() next needs it.
        if (std::ranges::find(shownPages_, segment.viewController) == shownPages_.end()) segment.viewController = {};
    }
}

ui::ScrollView* SegmentedViewController::contentScrollView() {
    return shownPages_.empty() ? nullptr : shownPages_.front()->contentScrollView();
}

// Life cycle.

void SegmentedViewController::viewDidLoad() {
    PresenterPage::viewDidLoad();
    view().setBackgroundColor(ui::Color::white());
    // Must precede showSegments(): pages are inserted at index 0 too, and so end up behind the
    // header.
    view().insertSubview(headerBackgroundView_, 0);
    showSegments();
}

void SegmentedViewController::traitCollectionDidChange(const ui::TraitCollection* previous) {
    PresenterPage::traitCollectionDidChange(previous);
    showSegments();
}

// Columns get the traits of a page on a phone.
ui::TraitCollection SegmentedViewController::traitsForChild(const ui::ViewController& child,
                                                            const ui::TraitCollection& own) const {
    ui::TraitCollection traits = PresenterPage::traitsForChild(child, own);
    if (isColumnar(own)) traits.horizontalSizeClass = ui::SizeClass::compact;
    return traits;
}

ui::Size SegmentedViewController::sizeForChild(ui::ViewController&, ui::Size parentSize) {
    return isColumnar() ? ui::Size{columnWidth(parentSize.width), parentSize.height} : parentSize;
}

// Layout.

void SegmentedViewController::setHeaderView(Ref<ui::View> view) {
    if (headerView_) headerView_->removeFromSuperview();
    headerView_ = std::move(view);
    if (headerView_) headerBackgroundView_->contentView().addSubview(headerView_);
}

double SegmentedViewController::columnWidth(double width) const {
    ui::EdgeInsets margins = pageMarginInsets();
    // At least 1, to avoid a division by zero without segments. Three columns in a width of 1000,
    // with side margins of 20 and gaps of 30, get (1000 - 40 - 60) / 3 = 300 each.
    double count = std::max<double>(segments_.size(), 1);
    return (width - margins.left - margins.right - (count - 1) * pageColumnMargin()) / count;
}

// Pages extend behind the header; their lists have an inset for it.
void SegmentedViewController::viewWillLayoutSubviews() {
    PresenterPage::viewWillLayoutSubviews();
    // The header is laid out first because its height becomes the top inset of the pages.
    ui::EdgeInsets header{layOutHeader(), 0, 0, 0};
    ui::Rect frame = view().bounds();
    if (isColumnar()) {
        frame.x += pageMarginInsets().left;
        frame.width = columnWidth(frame.width);
    }
    for (const auto& page : shownPages_) {
        page->setBarInsets(header);
        // Columns are counted from the left and mirrored here for right-to-left layouts, while
        // `frame` itself goes on unmirrored.
        page->view().setFrame(ui::mirrored(frame, view().bounds(), view().layoutDirection()));
        frame.x += frame.width + pageColumnMargin();
    }
}

double SegmentedViewController::layOutHeader() {
    ui::Rect area = view().bounds();
    double height = 0;
    if (headerView_) {
        height = headerView_->sizeThatFits(area.size()).height;
        headerView_->setFrame({0, 0, area.width, height});
    }
    if (!selectorControl_->isHidden()) {
        ui::EdgeInsets margins = pageMarginInsets();
        double control = selectorControl_->sizeThatFits(area.size()).height;
        selectorControl_->setFrame({margins.left, height, area.width - margins.left - margins.right, control});
        height += control;
    }
    // Without a header view and a visible control the height stays 0, with no space below.
    if (height > 0) height += Dimension::bodySpace16.value(traitCollection());
    headerBackgroundView_->setFrame({area.x, view().safeAreaFrame().y, area.width, height});
    return height;
}

}  // namespace quellan
