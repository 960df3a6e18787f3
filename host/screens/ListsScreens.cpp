/*
 * Builds a small app with three tabs from the catalogue: shelves of covers, categories beside
 * their episodes, and a grid of all covers. Its pages keep references and pointers into the shared
 * catalogue instead of copies. The covers and episodes are filled in when a cell is about to be
 * displayed, so a reused cell gets new content each time. The samples at the end open one of the
 * tabs and then act on it step by step, each step starting from the state the previous one left.
 */
#include "host/screens/SampleScreen.h"
#include "host/services/Catalogue.h"
#include "platform/base/MainQueue.h"
#include "platform/controllers/AlertController.h"
#include "platform/controllers/CollectionViewController.h"
#include "platform/controllers/NavigationController.h"
#include "platform/controllers/SplitViewController.h"
#include "platform/controllers/TabBarController.h"
#include "platform/controllers/TableViewController.h"
#include "platform/controls/Switch.h"
#include "platform/graphics/Screen.h"
#include "platform/input/Previewing.h"
#include "platform/lists/RefreshControl.h"
#include "platform/text/Label.h"
#include "platform/views/Device.h"
#include "platform/views/ImageView.h"

// The catalogue's podcasts on pages made of nothing but the toolkit's lists and controllers.

namespace host {

using namespace ui;

namespace {

constexpr double margin = 16;

// Handed out by reference. Pages and cells hold on to the podcasts and episodes inside, so the
// categories must stay where they are for as long as a page exists.
const std::vector<Category>& categories() { return Catalogue::shared()->categories(); }

Ref<Image> coverOf(const Podcast& podcast) {
    return Image::named("covers/" + podcast.name, Catalogue::shared()->pictures());
}

Ref<Image> tabImage(const std::string& name) { return Image::required("TabBar_" + name, Bundle::main()); }

// Covers with their titles.

class CoverCell : public CollectionViewCell {
public:
    static const CellClass cellClass;

    // A square cover, the gap and room for two lines of title. The second line is counted even for
    // short titles, which keeps all cells of a row equally high. With a line height of 16, a width
    // of 120 gives 120 + 6 + 32 = 158.
    static Size size(double width, const TraitCollection& traits) {
        return {width, width + gap + 2 * font(traits).lineHeight()};
    }

    // Two columns on a phone.
    static Size sizeInColumns(double width, const TraitCollection& traits) {
        // One column for each full 180 points, but at least two. There is one margin more than
        // there are columns, counting both sides. A width of 375 gives 2 columns of (375 - 48) / 2
        // = 163.5, and 768 gives 4 columns of (768 - 80) / 4 = 172.
        double columns = std::max(std::floor(width / 180), 2.0);
        return size((width - (columns + 1) * margin) / columns, traits);
    }

    CoverCell() {
        cover_->setContinuousCornerRadius(8);
        // Without clipping the picture would be drawn past the rounded corners.
        cover_->setClipsToBounds(true);
        cover_->setBackgroundColor(Color::white(0.9));
        title_->setNumberOfLines(2);
        contentView().addSubview(cover_);
        contentView().addSubview(title_);
    }

    // Sets the picture, the text and the font anew, so nothing of the podcast shown before remains
    // in a reused cell. The layout has to follow because the height of the title depends on its
    // text.
    void show(const Podcast& podcast) {
        cover_->setImage(coverOf(podcast));
        title_->setText(podcast.title);
        title_->setFont(font(traitCollection()));
        setNeedsLayout();
    }

    // A change of text size reaches cells that are already on screen, for which show() is not
    // called again. The title therefore takes its font here as well and is measured anew.
    void traitCollectionDidChange(const TraitCollection* previous) override {
        CollectionViewCell::traitCollectionDidChange(previous);
        title_->setFont(font(traitCollection()));
        setNeedsLayout();
    }

    void setHighlighted(bool highlighted) override {
        CollectionViewCell::setHighlighted(highlighted);
        contentView().setAlpha(highlighted ? 0.5 : 1);
    }

    void layoutSubviews() override {
        double width = bounds().width;
        cover_->setFrame({0, 0, width, width});
        // The label is only as high as its text needs, so a title of one line stays close to the
        // cover instead of being spread over the room kept for two.
        title_->setFrame({{0, width + gap}, title_->sizeThatFits({width, unlimited})});
    }

private:
    // Used both for the height in size() and for the frames in layoutSubviews(), which have to
    // agree or the title would not fit its cell.
    static constexpr double gap = 6;

    static Font font(const TraitCollection& traits) { return Font::preferred(TextStyle::footnote, traits); }

    const Ref<ImageView> cover_ = ui::make<ImageView>();
    const Ref<Label> title_ = ui::make<Label>();
};

// Initialised at compile time, so it is ready whatever the order in which other static objects are
// set up. The name in it is the one that cells are dequeued by.
constinit const CellClass CoverCell::cellClass{"CoverCell", makeCell<CoverCell>};

class HeadingView : public ReusableView {
public:
    static const CellClass cellClass;

    // One line of the title font with a margin's worth of room above and below. At a line height
    // of 28 this is 28 + 32 = 60. The label takes this full height and is inset only at its sides.
    static double height(const TraitCollection& traits) { return font(traits).lineHeight() + 2 * margin; }

    HeadingView() { addSubview(title_); }

    void show(const std::string& title) {
        title_->setText(title);
        title_->setFont(font(traitCollection()));
    }

    void traitCollectionDidChange(const TraitCollection* previous) override {
        ReusableView::traitCollectionDidChange(previous);
        title_->setFont(font(traitCollection()));
    }

    void layoutSubviews() override { title_->setFrame(bounds().inset({0, margin, 0, margin})); }

private:
    static Font font(const TraitCollection& traits) {
        return Font::preferred(TextStyle::title2, traits, {.bold = true});
    }

    const Ref<Label> title_ = ui::make<Label>();
};

constinit const CellClass HeadingView::cellClass{"HeadingView", makeCell<HeadingView>};

// Declared ahead of its definition, as the pages that open it come before the class it makes.
Ref<ViewController> aboutPage(const Podcast& podcast);

// All podcasts of the store by category. One that is held shows its page in a card.
class CoversPage : public CollectionViewController, public virtual PreviewingDelegate {
public:
    CoversPage() : CollectionViewController(ui::make<FlowLayout>()) { setTitle("Browse"); }

    void viewDidLoad() override {
        collectionView().setBackgroundColor(Color::white());
        // Both classes have to be known to the list before it asks for cells or headers, since
        // these are dequeued by the registered names. The casts in the willDisplay methods rely on
        // no other class being registered here.
        collectionView().registerCell(CoverCell::cellClass);
        collectionView().registerSupplementary(sectionHeader, HeadingView::cellClass);
        registerPreviewing(this, collectionView());
    }

    int numberOfSections(CollectionView&) override { return int(categories().size()); }
    int numberOfItems(CollectionView&, int section) override { return int(categories()[section].podcasts.size()); }
    Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path) override {
        return list.dequeueCell(CoverCell::cellClass.name, path);
    }
    void willDisplayCell(CollectionView&, CollectionViewCell& cell, IndexPath path) override {
        static_cast<CoverCell&>(cell).show(podcastAt(path));
    }
    Ref<ReusableView> viewForSupplementary(CollectionView& list, ElementKind kind, IndexPath path) override {
        return list.dequeueSupplementary(kind, HeadingView::cellClass.name, path);
    }
    void willDisplaySupplementary(CollectionView&, ReusableView& view, ElementKind, IndexPath path) override {
        static_cast<HeadingView&>(view).show(categories()[path.section].title);
    }

    // Takes the width the list has at the moment, so the number of columns changes along with the
    // window.
    std::optional<Size> sizeForItem(CollectionView& list, FlowLayout&, IndexPath) override {
        return CoverCell::sizeInColumns(list.bounds().width, traitCollection());
    }
    std::optional<EdgeInsets> insetForSection(CollectionView&, FlowLayout&, int) override {
        return EdgeInsets{0, margin, 0, margin};
    }
    // This spacing and the insets above must equal the margin that sizeInColumns() subtracts. Were
    // they wider, the last cover of a row would no longer fit and would wrap to the next.
    std::optional<double> minimumLineSpacing(CollectionView&, FlowLayout&, int) override { return margin; }
    std::optional<double> minimumInteritemSpacing(CollectionView&, FlowLayout&, int) override { return margin; }
    std::optional<Size> headerSize(CollectionView& list, FlowLayout&, int) override {
        return Size{list.bounds().width, HeadingView::height(traitCollection())};
    }

    void didSelectItem(CollectionView& list, IndexPath path) override {
        list.deselectItem(path, true);
        show(aboutPage(podcastAt(path)));
    }

    // Without a cell under the finger there is no page and nothing to preview. Otherwise the frame
    // of the held cell becomes the source of the card.
    Ref<ViewController> pageFor(PreviewingContext& context, Point point) override {
        auto path = collectionView().indexPathForItem(point);
        if (!path) return {};
        context.setSourceRect(collectionView().cellForItem(*path)->frame());
        return aboutPage(podcastAt(*path));
    }
    // Shows the very page that was previewed instead of making a second one.
    void commit(PreviewingContext&, Ref<ViewController> page) override { show(std::move(page)); }

private:
    // The section is the category and the item is the podcast in it, matching the counts given to
    // the list above. Neither index is checked.
    static const Podcast& podcastAt(IndexPath path) { return categories()[path.section].podcasts[path.item]; }
};

// A row that holds a list of its own: covers side by side, or below each other as high as they are.
class ShelfCell : public CollectionViewCell,
                  public virtual CollectionViewDataSource,
                  public virtual FlowLayoutDelegate {
public:
    static const CellClass cellClass;

    static Size coverSize(const TraitCollection& traits) { return CoverCell::size(120, traits); }

    ShelfCell() {
        // The margins above and below the covers are what the page adds as 2 * margin to the
        // height of a shelf.
        layout_->setSectionInset({margin, margin, margin, margin});
        layout_->setMinimumLineSpacing(margin);
        layout_->setMinimumInteritemSpacing(margin);
        covers_->registerCell(CoverCell::cellClass);
        covers_->setDataSource(this);
        covers_->setDelegate(this);
        covers_->setAutoresizing({true, true});
        contentView().addSubview(covers_);
    }

    // Prepares the cell for one category and may be called again when it is reused. The offset
    // goes back to the start so that a shelf does not open where another category had been
    // scrolled to, and the covers are reloaded because their source has changed. Upright covers do
    // not scroll by themselves; the row is made high enough for all of them.
    void show(const Category& category, bool isShelf) {
        category_ = &category;
        layout_->setScrollDirection(isShelf ? ScrollDirection::horizontal : ScrollDirection::vertical);
        covers_->setScrollEnabled(isShelf);
        covers_->setFrame(bounds());
        covers_->setContentOffset({});
        covers_->reloadData();
    }

    // Needs show() with isShelf false first, as only upright covers grow downwards with their
    // number. The width decides the columns, so the frame can have no height while measuring. Five
    // covers at a width of 375 and a line height of 16 take three rows of 201.5, two spacings and
    // two insets: 604.5 + 32 + 32 = 668.5.
    double height(double width) {
        covers_->setFrame({0, 0, width, 0});
        return covers_->contentSize().height;
    }

    // The inner list can ask before show() has given the cell a category; it is then empty.
    int numberOfItems(CollectionView&, int) override { return category_ ? int(category_->podcasts.size()) : 0; }
    Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path) override {
        return list.dequeueCell(CoverCell::cellClass.name, path);
    }
    void willDisplayCell(CollectionView&, CollectionViewCell& cell, IndexPath path) override {
        static_cast<CoverCell&>(cell).show(category_->podcasts[path.item]);
    }
    std::optional<Size> sizeForItem(CollectionView& list, FlowLayout& layout, IndexPath) override {
        if (layout.scrollDirection() == ScrollDirection::horizontal) return coverSize(traitCollection());
        return CoverCell::sizeInColumns(list.bounds().width, traitCollection());
    }

private:
    const Category* category_ = nullptr;
    // Has to be declared before covers_, which is made with it.
    const Ref<FlowLayout> layout_ = ui::make<FlowLayout>();
    const Ref<CollectionView> covers_ = ui::make<CollectionView>(layout_);
};

constinit const CellClass ShelfCell::cellClass{"ShelfCell", makeCell<ShelfCell>};

// A shelf for each category. The first one stands upright.
class ShelvesPage : public TableViewController {
public:
    ShelvesPage() { setTitle("Listen Now"); }

    void viewDidLoad() override {
        tableView().setSeparatorStyle(SeparatorStyle::none);
        tableView().registerCell(ShelfCell::cellClass);
    }

    int numberOfSections(CollectionView&) override { return int(categories().size()); }
    int numberOfItems(CollectionView&, int) override { return 1; }
    std::optional<std::string> titleForHeader(TableView&, int section) override { return categories()[section].title; }
    // Shelves all have the same height, known without a cell: 158 + 32 = 190 at a line height of
    // 16. The first row depends on how many covers it wraps, so a cell is filled and measured just
    // for that and then dropped.
    double heightForRow(CollectionView& list, IndexPath path) override {
        if (path.section > 0) return ShelfCell::coverSize(list.traitCollection()).height + 2 * margin;
        auto measured = ui::make<ShelfCell>();
        measured->show(categories()[0], false);
        return measured->height(list.bounds().width);
    }
    Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path) override {
        return list.dequeueCell(ShelfCell::cellClass.name, path);
    }
    void willDisplayCell(CollectionView&, CollectionViewCell& cell, IndexPath path) override {
        // The condition must be the same as in heightForRow(), or a cell would be laid out in one
        // direction at the height meant for the other.
        static_cast<ShelfCell&>(cell).show(categories()[path.section], path.section > 0);
    }
};

// All episodes of a category, by podcast. Rows can be swiped open, removed and put in another order; pulling the list
// down brings them all back.
class EpisodesPage : public TableViewController {
public:
    // The default takes the first category, so the catalogue must have one. The episodes are
    // loaded here, before the table can ask for its number of sections.
    explicit EpisodesPage(const Category& category = categories()[0]) : category_(category) {
        setTitle(category.title);
        navigationItem().setRightItem(editButtonItem());
        load();
    }

    void viewDidLoad() override {
        tableView().setEstimatedRowHeight(TableView::defaultRowHeight);
        auto refresh = ui::make<RefreshControl>();
        refresh->addTarget(this, ControlEvent::valueChanged, [this](Control& control) {
            // The captured references keep the page and the control alive until the delay is over,
            // even if the page has been left by then. The table is reloaded directly after the
            // data has been replaced, so it never asks for rows by outdated counts.
            MainQueue::after(1.5, [this, self = Ref<EpisodesPage>(this), shown = Ref<Control>(control)] {
                load();
                tableView().reloadData();
                as<RefreshControl>(shown)->endRefreshing();
            });
        });
        tableView().setRefreshControl(refresh);
    }

    int numberOfSections(CollectionView&) override { return int(episodes_.size()); }
    int numberOfItems(CollectionView&, int section) override { return int(episodes_[section].size()); }
    // Sections and podcasts share their index. This holds because load() makes a section for each
    // podcast, even one without episodes, and because removing the last episode leaves its section
    // in place.
    std::optional<std::string> titleForHeader(TableView&, int section) override {
        return category_.podcasts[section].title;
    }
    // Twice the height of both lines of text, which leaves as much room around them as they take.
    // Line heights of 20 and 16 give 2 * 36 = 72.
    double heightForRow(CollectionView& list, IndexPath path) override {
        const TraitCollection& traits = list.traitCollection();
        return 2 * (Font::preferred(TextStyle::body, traits).lineHeight() +
                    Font::preferred(TextStyle::footnote, traits).lineHeight());
    }
    Ref<CollectionViewCell> cellForItem(CollectionView&, IndexPath) override {
        if (auto cell = tableView().dequeueCell("Episode")) return cell;
        return ui::make<TableViewCell>(CellStyle::subtitle);
    }
    void willDisplayCell(CollectionView&, CollectionViewCell& cell, IndexPath path) override {
        const Episode& episode = *episodes_[path.section][path.item];
        auto& row = static_cast<TableViewCell&>(cell);
        row.textLabel().setText(episode.title);
        row.detailTextLabel().setText(dayText(episode.daysAgo) + " · " + std::to_string(episode.minutes) + " min");
        // The cover comes from the episode and not from the section, since an episode can be moved
        // to the section of another podcast.
        row.imageView().setImage(coverOf(*episode.podcast));
    }
    void didSelectItem(CollectionView& list, IndexPath path) override {
        list.deselectItem(path, true);
        show(aboutPage(*episodes_[path.section][path.item]->podcast));
    }

    std::optional<std::vector<SwipeAction>> trailingSwipeActions(TableView&, IndexPath path) override {
        return std::vector<SwipeAction>{{"Delete", Color::tintRed(), [this, path](View&) { remove(path); }},
                                        {"Play Later", Color::tintBlue(), [](View&) {}}};
    }
    CellEditingStyle editingStyle(CollectionView&, IndexPath) override { return CellEditingStyle::remove; }
    void commitEditing(CollectionView&, CellEditingStyle, IndexPath path) override { remove(path); }
    bool canMoveItem(CollectionView&, IndexPath) override { return true; }
    // The pointer is read before it is erased, and the new place counts in the list without it.
    // Moving item 0 to 2 in A B C D first leaves B C D and then gives B C A D. Only the data is
    // changed here; the table is not told to do anything.
    void moveItem(CollectionView&, IndexPath from, IndexPath to) override {
        const Episode* moved = episodes_[from.section][from.item];
        episodes_[from.section].erase(episodes_[from.section].begin() + from.item);
        episodes_[to.section].insert(episodes_[to.section].begin() + to.item, moved);
    }

    // Used by the swipe action and by the editing control alike. The data has to shrink first, so
    // that the table finds one row fewer when it counts again after the deletion.
    void remove(IndexPath path) {
        episodes_[path.section].erase(episodes_[path.section].begin() + path.item);
        tableView().deleteItems({path});
    }

private:
    // Starts from nothing, so loading again brings back removed episodes in the catalogue's order
    // without doubling the rest. Only pointers are stored; the episodes stay in the catalogue,
    // which these edits never change.
    void load() {
        episodes_.clear();
        for (const Podcast& podcast : category_.podcasts) {
            auto& section = episodes_.emplace_back();
            for (const Episode& episode : podcast.episodes) section.push_back(&episode);
        }
    }

    const Category& category_;
    std::vector<std::vector<const Episode*>> episodes_;
};

// What there is to know of a podcast, and to set.
class AboutPage : public TableViewController {
public:
    explicit AboutPage(const Podcast& podcast) : TableViewController(TableStyle::grouped), podcast_(podcast) {
        setTitle(podcast.title);
        navigationItem().setLargeTitleMode(LargeTitleMode::never);
        navigationItem().setRightItem(
            ui::make<BarButtonItem>("More", [this](BarButtonItem& button) { offerActions(button); }));
    }

    void viewDidLoad() override { tableView().registerCell(TableViewCell::cellClass); }

    int numberOfSections(CollectionView&) override { return int(groups_.size()); }
    int numberOfItems(CollectionView&, int section) override { return int(groups_[section].rows.size()); }
    std::optional<std::string> titleForHeader(TableView&, int section) override { return groups_[section].title; }
    Ref<CollectionViewCell> cellForItem(CollectionView&, IndexPath path) override {
        const Row& row = groups_[path.section].rows[path.item];
        // A new cell is made for each row, so no switch or accessory of another row has to be
        // cleared away.
        auto cell = ui::make<TableViewCell>(CellStyle::value);
        cell->textLabel().setText(row.name);
        if (!row.value.empty()) cell->detailTextLabel().setText(row.value);
        if (row.isSwitch) {
            auto toggle = ui::make<Switch>();
            // Only the first switch of a group starts out on: "Notify me" is on and "Download at
            // once" is off.
            toggle->setOn(path.item == 0);
            cell->setAccessoryView(toggle);
            // The switch takes the taps, so the row around it does not light up as if it could be
            // chosen.
            cell->setSelectionStyle(CellSelectionStyle::none);
        } else {
            cell->setAccessoryType(row.accessory);
        }
        return cell;
    }
    void didSelectItem(CollectionView& list, IndexPath path) override { list.deselectItem(path, true); }

private:
    struct Row {
        std::string name, value;
        CellAccessory accessory = CellAccessory::none;
        bool isSwitch = false;
    };
    struct Group {
        std::optional<std::string> title;
        std::vector<Row> rows;
    };

    void offerActions(BarButtonItem& button) {
        auto sheet = ui::make<AlertController>(podcast_.title, std::nullopt, AlertStyle::actionSheet);
        for (const char* title : {"Share Podcast", "Play Next", "Play Later"})
            sheet->addAction(ui::make<AlertAction>(title));
        sheet->addAction(ui::make<AlertAction>("Unsubscribe", AlertActionStyle::destructive));
        sheet->addAction(ui::make<AlertAction>("Cancel", AlertActionStyle::cancel));
        // An action sheet can appear as a popover in a wide window, and then needs something to
        // point at.
        sheet->popoverPresentationController()->setBarButtonItem(button);
        present(sheet, true);
    }

    // Stays before groups_, whose rows are built from it during construction.
    const Podcast& podcast_;
    const std::vector<Group> groups_{
        {{},
         {{"Made by", podcast_.maker},
          {"Listeners", numberText(int64_t(podcast_.listeners))},
          {"Episodes", std::to_string(podcast_.episodes.size()), CellAccessory::disclosure}}},
        {"New episodes", {{.name = "Notify me", .isSwitch = true}, {.name = "Download at once", .isSwitch = true}}},
        {"Play the episodes in this order",
         {{"Newest first", "", CellAccessory::checkmark}, {"Oldest first"}, {"By season"}}}};
};

Ref<ViewController> aboutPage(const Podcast& podcast) { return ui::make<AboutPage>(podcast); }

// Categories beside the episodes of one of them. Folded, the episodes lie on top of the categories.
class LibraryPage : public SplitViewController, public virtual SplitViewControllerDelegate {
public:
    LibraryPage() {
        // Set before the view controllers are, so that this object already answers if they have to
        // be collapsed.
        setDelegate(this);
        primary_->push(ui::make<Categories>(*this), false);
        secondary_->push(ui::make<EpisodesPage>(), false);
        setViewControllers({primary_, secondary_});
    }

    // Moves the right stack on top of the left one. With the categories on the left and an
    // episodes page with an about page on the right, the left stack becomes all three in that
    // order. The right stack is emptied first, so that no page is in two stacks at once. Returning
    // true says that the folding has been dealt with here.
    bool collapse(SplitViewController&, ViewController&, ViewController&) override {
        auto pages = primary_->viewControllers(), moved = secondary_->viewControllers();
        secondary_->setViewControllers({});
        pages.insert(pages.end(), moved.begin(), moved.end());
        primary_->setViewControllers(pages);
        return true;
    }
    // The reverse of collapse(): everything above the categories goes back to the right in the
    // same order. If only the categories were showing, nothing is popped, and a page with the
    // first category's episodes fills the right side.
    Ref<ViewController> separate(SplitViewController&, ViewController&) override {
        auto pages = primary_->popToRoot(false);
        if (pages.empty()) pages.push_back(ui::make<EpisodesPage>());
        secondary_->setViewControllers(pages);
        return secondary_;
    }

private:
    class Categories : public TableViewController {
    public:
        explicit Categories(LibraryPage& library) : library_(library) { setTitle("Library"); }

        int numberOfItems(CollectionView&, int) override { return int(categories().size()); }
        Ref<CollectionViewCell> cellForItem(CollectionView&, IndexPath path) override {
            auto cell = ui::make<TableViewCell>();
            cell->textLabel().setText(categories()[path.item].title);
            cell->setAccessoryType(CellAccessory::disclosure);
            return cell;
        }
        void didSelectItem(CollectionView& list, IndexPath path) override {
            auto library = library_.lock();
            if (!library) return;
            auto page = ui::make<EpisodesPage>(categories()[path.item]);
            // Side by side, the new page replaces the whole right stack and the row stays selected
            // to mark the category shown. Folded, the page is pushed over the categories instead,
            // so the selection is taken away.
            if (!library->isCollapsed()) return library->secondary_->setViewControllers({page});
            list.deselectItem(path, true);
            show(page);
        }

    private:
        // Weak because the library owns the stack that holds this page; a strong reference back
        // would keep both alive forever.
        const Weak<LibraryPage> library_;
    };

    const Ref<NavigationController> primary_ = ui::make<NavigationController>();
    const Ref<NavigationController> secondary_ = ui::make<NavigationController>();
};

// The app they make.

Ref<NavigationController> stackOf(Ref<ViewController> root) {
    auto stack = ui::make<NavigationController>();
    stack->navigationBar().setPrefersLargeTitles(true);
    stack->push(std::move(root), false);
    return stack;
}

// Makes the whole app anew each time a sample is opened, so no sample sees the changes of another.
// The index follows the order of the controllers: 0 is Listen Now, 1 the library and 2 Browse. The
// library gets no stack around it, as it brings two of its own.
auto tab(int index) {
    return [index](Window& window) {
        auto tabs = ui::make<TabBarController>();
        auto library = ui::make<LibraryPage>();
        auto listenNow = stackOf(ui::make<ShelvesPage>()), browse = stackOf(ui::make<CoversPage>());
        listenNow->setTabBarItem(ui::make<TabBarItem>("Listen Now", tabImage("ListenNow")));
        library->setTabBarItem(ui::make<TabBarItem>("Library", tabImage("Library")));
        browse->setTabBarItem(ui::make<TabBarItem>("Browse", tabImage("Browse")));
        tabs->setViewControllers({listenNow, library, browse});
        tabs->setSelectedIndex(index);
        // Set before the app is put into the window, so that its first layout already respects
        // them.
        window.setSafeAreaInsets({20, 0, 0, 0});
        window.setRootViewController(tabs);
    };
}

// What is done there.

// Counted from the leading edge; negative places from the other one.
Point placeIn(const Window& window, Point place) {
    // In a window 375 wide, -100 becomes 275. Where the layout runs from right to left this is
    // mirrored to 375 - 275 = 100. The height is left as it is.
    double width = window.bounds().width, x = place.x < 0 ? width + place.x : place.x;
    return {window.layoutDirection() == LayoutDirection::rightToLeft ? width - x : x, place.y};
}

auto swipe(Point from, Point to) {
    // The places are worked out when the step runs, because the width and the direction of the
    // window are not known before.
    return [=](Window& window) { drag(placeIn(window, from), placeIn(window, to)); };
}

// The finger stays until the picture has been taken.
auto hold(Point from, Point to) {
    return [=](Window& window) {
        Ref<Touch> touch = Window::touchDown(placeIn(window, from));
        // Lets the touch rest for a moment before it moves, so that it can be taken as holding the
        // grip and not as a swipe.
        MainQueue::runFor(0.1);
        Window::touchMove(*touch, placeIn(window, to));
        constexpr double moment = 0.01;
        // Letting go is scheduled a little after the time given for settling, which leaves the row
        // lifted in the picture. The captured reference keeps the touch alive until then, and the
        // next step finds the row dropped.
        MainQueue::after(SampleScreen::timeToSettle + moment, [touch] { Window::touchUp(*touch, touch->location()); });
    };
}

// Expects tabs at the root and a navigation stack in the selected one, as Browse has; the
// library's tab is a split view instead.
void goBack(Window& window) {
    as<NavigationController>(as<TabBarController>(window.rootViewController())->selectedViewController())->pop(true);
}

auto resize(Size size) {
    return [=](Window&) { Screen::main().setBounds({{}, size}); };
}

auto present(ModalPresentationStyle style) {
    return [=](Window& window) {
        auto stack = stackOf(ui::make<EpisodesPage>());
        stack->setModalPresentationStyle(style);
        // A page from the step before may still be up, and a controller presents one at a time. It
        // goes without animation so that only the new one is seen moving.
        window.rootViewController()->dismiss(false);
        window.rootViewController()->present(stack, true);
    };
}

void ask(Window& window) {
    auto alert = ui::make<AlertController>(
        "Remove all downloads?", "The episodes stay in your library. You can download them again at any time.",
        AlertStyle::alert);
    alert->addAction(ui::make<AlertAction>("Cancel", AlertActionStyle::cancel));
    alert->addAction(ui::make<AlertAction>("Remove", AlertActionStyle::destructive));
    window.rootViewController()->dismiss(false);
    window.rootViewController()->present(alert, true);
}

}  // namespace

std::vector<SampleScreen> listsScreens() {
    using enum ModalPresentationStyle;
    // Short enough to catch an animation before it has ended.
    constexpr double underWay = 0.12;
    // Negative places count from the trailing edge, where rows are swiped from and where their
    // grips are while editing.
    constexpr Point firstRow{-100, 140}, firstGrip{-20, 140};
    const std::vector textSizes{ContentSizeCategory::extraSmall, ContentSizeCategory::extraExtraExtraLarge};
    // Does nothing, so that the step shows how the animation begun by the one before it has ended.
    auto wait = [](Window&) {};
    // The order of steps matters: "Delete" can only be tapped once the swipe has uncovered it, and
    // a row has a grip only after "Edit". On a width of 375 that swipe goes from 275 to 125, or
    // from 100 to 250 when mirrored. The refreshing step is given 1 second, less than the 1.5
    // after which the page ends its refresh, so the control is still turning.
    return {{.name = "lists-of-lists",
             .open = tab(0),
             .steps = {{"scrolling", swipe({200, 600}, {200, 200}), underWay}, scrolledTo("end", 1)},
             .textSizes = textSizes},
            {.name = "lists-covers",
             .open = tab(2),
             .steps = {{"pushing", tapping("Margin Scribbles"), underWay},
                       {"pushed", wait},
                       {"actions", tapping("More")},
                       {"answered", tapping("Cancel")},
                       {"popping", goBack, underWay},
                       {"popped", wait},
                       {"held", pressing("Margin Scribbles")}},
             .textSizes = textSizes},
            {.name = "lists-episodes",
             .open = tab(1),
             .steps = {{"swiped", swipe(firstRow, firstRow - Point{150, 0})},
                       {"removing", tapping("Delete"), underWay},
                       {"editing", tapping("Edit")},
                       {"moving", hold(firstGrip, firstGrip + Point{0, 100})},
                       {"dropped", wait},
                       {"refreshing", swipe(firstRow, firstRow + Point{0, 300}), 1}},
             .textSizes = textSizes,
             .readsBothWays = true},
            {.name = "lists-resized",
             .open = tab(1),
             .steps = {{"folded", resize(SampleScreen::phone)}, {"unfolded", resize(SampleScreen::wideTablet)}},
             .sizes = {SampleScreen::tablet}},
            {.name = "lists-dialogs",
             .open = tab(1),
             .steps = {{"rising", present(pageSheet), underWay},
                       {"sheet", wait},
                       {"form", present(formSheet)},
                       {"popover", present(popover)},
                       {"alert", ask}},
             .textSizes = textSizes}};
}

}  // namespace host
