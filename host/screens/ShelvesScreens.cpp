/*
 * Shows shelves that scroll sideways inside a page that scrolls down, filled with made-up items.
 * The constructor builds the shelves and gives them to a PagePresenter, and the layout pass reads
 * them back from it, section by section, to make a header and a row for each. The rows are built
 * for one size of the page and thrown away when that size changes. The step "scrolled" then moves
 * all the rows sideways at once through scrollRows.
 */
#include "host/screens/SampleScreen.h"
#include "host/screens/specimen/Artwork.h"
#include "kit/artwork/ArtworkLoader.h"
#include "kit/models/Brick.h"
#include "kit/models/Lockup.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/ViewController.h"
#include "quellan/shelves/PresenterShelfDataSource.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/views/TitleHeaderView.h"

namespace host {

using namespace ui;
using namespace quellan;

namespace {

// Fills a shelf with count items that take names and makers in turn. Index 5 gives "6. Salt &
// Stars" by "Studio Nine", as 5 % 4 is 1. A count of zero gives a shelf without items.
Ref<Shelf> shelfOf(ShelfContentType type, std::string title, int rowsPerColumn, int count) {
    static const char* const names[] = {"The Night Trains", "Salt & Stars", "Half an Hour of Quiet", "Letters Home"};
    static const char* const makers[] = {"Harbour Radio", "Studio Nine", "Mara Lindqvist", "Open Window"};
    auto shelf = ui::make<Shelf>(type);
    shelf->title = std::move(title);
    shelf->isHorizontal = true;
    shelf->rowsPerColumn = rowsPerColumn;
    for (int index = 0; index < count; ++index) {
        // Bricks get artwork alone, while every other type is filled with lockups that also have a
        // title and a subtitle.
        if (type == ShelfContentType::brick) {
            auto brick = ui::make<Brick>();
            brick->artwork = coverArtwork(index);
            shelf->items.push_back(brick);
        } else {
            auto lockup = ui::make<Lockup>();
            lockup->title = std::to_string(index + 1) + ". " + names[index % 4];
            lockup->subtitles = {{makers[index % 4]}};
            lockup->artwork = coverArtwork(index);
            lockup->artwork->style = ArtworkStyle::roundedRect;
            shelf->items.push_back(lockup);
        }
    }
    return shelf;
}

// Rows that scroll sideways in a page that scrolls down, each under its title.
class ShelvesPage : public MeasuredPage<ViewController> {
public:
    ShelvesPage() {
        auto page = ui::make<Page>();
        // The last shelf has an odd count on purpose of its two rows: 13 items make seven columns,
        // the last of them with one item.
        page->shelves = {shelfOf(ShelfContentType::largeLockup, "New & Noteworthy", 1, 12),
                         shelfOf(ShelfContentType::brick, "Collections", 1, 5),
                         shelfOf(ShelfContentType::largeLockup, "Two to a Column", 2, 13)};
        presenter_ = ui::make<PagePresenter>(nullptr, page);
    }

    // The page's own view is the scroll view, which the unchecked cast in viewDidLayoutSubviews
    // relies on.
    void loadView() override {
        auto list = ui::make<ScrollView>();
        list->setBackgroundColor(Color::white());
        setView(list);
    }

    void viewDidLayoutSubviews() override {
        Size size = view().bounds().size();
        // Layout can run again without a new size. Building the rows anew each time would set them
        // back to their start and undo scrollRows.
        if (size == shownSize_) return;
        shownSize_ = size;
        // The page's view holds the rows as well, so they must be taken out of it before the list
        // is cleared, or the old rows would stay below the new ones.
        for (const auto& row : rows_) row->removeFromSuperview();
        rows_.clear();
        // Each call of add moves y on. The first header is at 20 and 50 high, so its shelf begins
        // at 80; if that shelf is 200 high, the next header begins at 290.
        double y = 20;
        for (int section = 0; section < presenter_->sectionCount(); ++section) {
            auto header = ui::make<TitleHeaderView>();
            header->setStyle(TitleHeaderView::Style::section);
            header->titleLabel().setText(presenter_->title(section));
            header->setLayoutMargins(pageMarginInsets());
            add(header, y, 50);
            int rowsPerColumn = presenter_->rowsPerColumn(section);
            // The data source gets the page's size and traits and works out the layout from them,
            // so its height is known before the shelf gets a frame.
            auto items = ui::make<PresenterShelfDataSource>(presenter_, *loader_, section, rowsPerColumn, size, *this);
            auto shelf = ui::make<HorizontalShelfView>(items);
            shelf->setSnapToColumnAfterScrolling(true);
            add(shelf, y, items->layout().height());
        }
        static_cast<ScrollView&>(view()).setContentSize({size.width, y});
    }

    // Headers are in rows_ too, and the cast gives null for them, so only the shelves are moved.
    // Before the first layout there are no rows and nothing happens.
    void scrollRows(double offset) {
        for (const auto& row : rows_) {
            if (auto shelf = as<HorizontalShelfView>(row)) shelf->setContentOffset({offset, 0});
        }
    }

private:
    // y is taken by reference and ends up 10 below the row, where the next one begins.
    void add(const Ref<View>& row, double& y, double height) {
        row->setFrame({0, y, view().bounds().width, height});
        view().addSubview(row);
        rows_.push_back(row);
        y += height + 10;
    }

    Ref<PagePresenter> presenter_;
    Ref<ArtworkLoader> loader_ = ui::make<ArtworkLoader>(ClientConfiguration());
    std::vector<Ref<View>> rows_;
    // The size that rows_ was built for. Whoever changes what the rows show without a new size
    // must reset this, or the old rows stay.
    Size shownSize_;
};

}  // namespace

std::vector<SampleScreen> shelvesScreens() {
    // Relies on the open action having made a ShelvesPage the root controller.
    auto scroll = [](Window& window) { as<ShelvesPage>(window.rootViewController())->scrollRows(130); };
    return {{.name = "shelves",
             .open = [](Window& window) { window.setRootViewController(ui::make<ShelvesPage>()); },
             .steps = {{"scrolled", scroll}, scrolledTo("end", 1)},
             .textSizes = {ContentSizeCategory::extraExtraExtraLarge},
             .readsBothWays = true}};
}

}  // namespace host
