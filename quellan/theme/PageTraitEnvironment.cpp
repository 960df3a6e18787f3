/*
 * Computes the margins, column widths and card sizes of pages from the size of a container and its
 * traits. The basic margins come from marginsFor(), and todayCardWidth() derives the widths of the
 * Today page's cards from them. The methods call each other through virtual functions, so an
 * override of pageMarginInsets(), such as the snapshot's, also changes the gaps, columns and cards
 * that are computed from it. presentedArticleWidth() reuses the card arithmetic with a landscape
 * size in place of the container's.
 */
#include "quellan/theme/PageTraitEnvironment.h"

#include <algorithm>

#include "platform/controllers/ViewController.h"
#include "platform/graphics/Screen.h"

namespace quellan {

namespace {

constexpr double widestContent = 1366;       // including margins: the width of the largest tablet
constexpr double leastTwoColumnWidth = 720;  // on narrower pages, the second column is only partly visible
constexpr double todayCardHeight = 412;
constexpr double normalTodayCardWidth = 335;  // on pages that are wide enough for two cards
constexpr double leastArticleWidth = 533;

struct Margins {
    double page, column;
};

bool isLandscape(ui::Size size) { return size.height < size.width; }

// Outside regular tablets, a width above 320 in portrait or above 568 in landscape gets the larger
// margins: 375 x 667 gives 20 and 10, 320 x 568 gives 16 and 8. A square container counts as
// portrait, because isLandscape() needs a height that is strictly smaller.
Margins marginsFor(ui::Size container, const ui::TraitCollection& traits) {
    double width = container.width;
    if (!isRegularPad(traits)) return width > (isLandscape(container) ? 568 : 320) ? Margins{20, 10} : Margins{16, 8};
    if (isLandscape(container)) return width <= 1024 ? Margins{52, 30} : Margins{51, 24};
    return width <= 768 ? Margins{34, 20} : Margins{52, 30};
}

// At 768 in portrait, margins of 34 leave a row of 700, which is exactly two normal cards of 335
// and their gap of 30.
bool hasEqualCards(ui::Size container) { return !isLandscape(container) && container.width <= 768; }

// On wide pages, a row has a normal and a wide card; on the widest, a wide and two normal ones, or two extra wide ones.
double todayCardWidth(const PageTraitEnvironment& page, ui::Size container, TodayCardSizeCategory category) {
    ui::EdgeInsets margins = page.pageMarginInsets();
    double row = container.width - margins.left - margins.right, gap = page.todayPageColumnMargin();
    // Where two normal cards don't fit, a card of any category fills the row. This also keeps the
    // wide card of a two-card row at 335 or more.
    if (!isRegularPad(page.traitCollection()) || row < 2 * normalTodayCardWidth + gap) return row;
    if (category == TodayCardSizeCategory::normal || hasEqualCards(container)) return normalTodayCardWidth;
    // At 1024 x 768, the row is 920 and the gap 52, so the wide card gets 920 - 335 - 52 = 533. At
    // 1366 x 1024, the row is 1264 and the gap 51: a wide card gets 492, an extra wide one 606.5.
    if (!isLandscape(container) || container.width < 1366) return row - normalTodayCardWidth - gap;
    if (category == TodayCardSizeCategory::wide) return row - 2 * (normalTodayCardWidth + gap);
    return (row - gap) / 2;
}

}  // namespace

bool isRegularPad(const ui::TraitCollection& traits) {
    return traits.idiom == ui::InterfaceIdiom::tablet && traits.horizontalSizeClass == ui::SizeClass::regular;
}

double spaceBesideContent(double pageWidth) { return std::max((pageWidth - widestContent) / 2, 0.0); }

ui::EdgeInsets PageTraitEnvironment::pageMarginInsets() const {
    ui::Size page = pageContainerSize();
    // On a regular tablet, a landscape page of 1566 gets 51 + 100 = 151 on each side, so its
    // content is as wide as on a page of 1366.
    double margin = marginsFor(page, traitCollection()).page + spaceBesideContent(page.width);
    return {0, margin, 0, margin};
}

ui::EdgeInsets PageTraitEnvironment::contentMarginInsets() const {
    double space = spaceBesideContent(pageContainerSize().width);
    return pageMarginInsets() + ui::EdgeInsets{0, -space, 0, -space};
}

double PageTraitEnvironment::pageColumnMargin() const {
    return marginsFor(pageContainerSize(), traitCollection()).column;
}

double PageTraitEnvironment::pageColumnWidth() const {
    ui::EdgeInsets margins = pageMarginInsets();
    double width = pageContainerSize().width, content = width - margins.left - margins.right;
    if (!isRegularPad(traitCollection())) return content;
    double gap = pageColumnMargin(), column = gap + 320;
    // At 768 in portrait, both limits are 340. At 1024 in landscape, the column is 350, since half
    // of the content would be 445.
    return width < leastTwoColumnWidth ? column : std::min(column, (content - gap) / 2);
}

double PageTraitEnvironment::todayPageColumnMargin() const {
    if (!isRegularPad(traitCollection())) return pageColumnMargin();
    return hasEqualCards(pageContainerSize()) ? 30 : pageGap();
}

double PageTraitEnvironment::todayPageRowMargin() const {
    return isRegularPad(traitCollection()) ? todayPageColumnMargin() : 30;
}

ui::Size PageTraitEnvironment::todayPageCardSize(TodayCardSizeCategory category) const {
    return {todayCardWidth(*this, pageContainerSize(), category), todayCardHeight};
}

ui::EdgeInsets PageTraitEnvironment::todayPageCardLayoutMargins() const {
    ui::EdgeInsets margins = contentMarginInsets();
    if (traitCollection().idiom != ui::InterfaceIdiom::tablet) return margins;
    return {margins.top, margins.left / 2, margins.bottom, margins.right / 2};
}

SnapshotPageTraitEnvironment::SnapshotPageTraitEnvironment(ui::Size containerSize,
                                                           const ui::DirectionalEdgeInsets& safeAreaLayoutMargin,
                                                           const ui::TraitCollection& traits)
    : containerSize_(containerSize), safeAreaLayoutMargin_(safeAreaLayoutMargin), traits_(traits) {}

ui::EdgeInsets SnapshotPageTraitEnvironment::pageMarginInsets() const {
    // The qualified call reaches the base version; an unqualified one would call this override
    // again without end.
    return PageTraitEnvironment::pageMarginInsets() +
           ui::EdgeInsets{0, safeAreaLayoutMargin_.leading, 0, safeAreaLayoutMargin_.trailing};
}

Ref<const SnapshotPageTraitEnvironment> SnapshotPageTraitEnvironment::snapshotPageTraitEnvironment() const {
    return this;
}

double presentedArticleWidth(const ui::ViewController& presenting) {
    ui::View& view = presenting.view();
    ui::Size size = view.bounds().size();
    if (!isRegularPad(presenting.traitCollection()) || !view.window()) return size.width;

    auto* own = dynamic_cast<const PageTraitEnvironment*>(&presenting);
    // Owns the fallback environment. It is declared outside the `if` so that `page` stays valid
    // until the function returns.
    Ref<const SnapshotPageTraitEnvironment> measured;
    if (!own)
        measured = make<SnapshotPageTraitEnvironment>(size, ui::DirectionalEdgeInsets{}, presenting.traitCollection());
    const PageTraitEnvironment& page = own ? *own : *measured;

    // The article is as wide as an extra wide card on a tablet in landscape, whatever the shape of the window.
    ui::Rect portrait = ui::Screen::main().referenceBounds();
    // For pages wider than 1366, the added space offsets the extra part of the margins that
    // todayCardWidth() subtracts.
    ui::Size landscape{std::min(portrait.height, widestContent + 2 * spaceBesideContent(size.width)), portrait.width};
    ui::EdgeInsets margins = page.pageMarginInsets();
    // For a page of 768 x 1024 on a screen of that size, the row is 1024 - 2 * 34 = 956 and the
    // card 956 - 335 - 30 = 591, which fits into the page's content width of 700.
    return std::min(std::max(todayCardWidth(page, landscape, TodayCardSizeCategory::extraWide), leastArticleWidth),
                    size.width - margins.left - margins.right);
}

}  // namespace quellan
