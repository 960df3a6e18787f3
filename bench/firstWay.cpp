/*
 * Scrolls once through a list of 60 rows under two blurred bars and reports the median and longest
 * frame and the growth in memory. Store is both data source and delegate: for each row it chooses
 * a shelf or a card, dequeues the cell and lets it show new texts and pictures. Each timed frame
 * moves the list, lays out the window and paints it into a ScreenPicture, while queued work runs
 * between the timed parts.
 */
#include <benchmark/benchmark.h>

#include "bench/Memory.h"
#include "bench/Timing.h"
#include "platform/base/MainQueue.h"
#include "platform/layers/GradientLayer.h"
#include "platform/layers/ScreenPicture.h"
#include "platform/lists/FlowLayout.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"
#include "platform/views/VisualEffectView.h"
#include "platform/views/Window.h"

// Scrolls down a page of the store on a phone for the first time: all cells, texts and images are new. Run this
// benchmark alone: others leave data in caches that make it faster.

namespace {

using namespace ui;

// In points, except for the scale of 2 pixels per point. The list moves by one step per frame.
constexpr double scale = 2, step = 40, width = 375, margin = 16;
// Makes 40 shelves of 230 points and 20 cards of 300, so the rows alone are 15,200 points high, or
// 380 steps. The content must stay higher than the window, as the longest frame is taken from a
// list that can't be empty.
constexpr int rowCount = 60;

// Images like those from a loader, already scaled to their size on screen. Each is painted for the first time.
class Pictures {
public:
    explicit Pictures(Size size) {
        for (int i = 0; i < 16; ++i) {
            auto bitmap = make<Bitmap>(int(size.width * scale), int(size.height * scale), Bitmap::Format::opaque);
            // Gives each line of pixels its own colour. The largest product, for the last card
            // picture, is 16 * 540 * 7919 = 68,420,160, which fits in an int. Bits above the lower
            // 24 disappear in the top byte, which stays 0xff.
            for (int y = 0; y < bitmap->height(); ++y)
                std::fill_n(bitmap->row(y), bitmap->width(), 0xff000000 | unsigned((i + 1) * (y + 1) * 7919));
            bitmaps_.push_back(bitmap);
        }
    }

    // Goes through the 16 bitmaps in a circle, beginning with the second, as the index grows
    // before its use. A bitmap returns after 16 calls, so it is marked as changed and wrapped in a
    // new image to count as new.
    Ref<Image> next() {
        const Ref<Bitmap>& bitmap = bitmaps_[size_t(++last_) % bitmaps_.size()];
        bitmap->pixelsChanged();
        return make<Image>(bitmap, scale);
    }

private:
    std::vector<Ref<Bitmap>> bitmaps_;
    int last_ = 0;
};

Ref<Label> addLabel(View& view, const Rect& frame, double size, Color color = Color::black()) {
    auto label = make<Label>(frame);
    label->setFont(Font::system(size));
    label->setTextColor(color);
    view.addSubview(label);
    return label;
}

Ref<ImageView> addPicture(View& view, const Rect& frame, double radius) {
    auto picture = make<ImageView>();
    picture->setFrame(frame);
    picture->setContinuousCornerRadius(radius);
    picture->setClipsToBounds(true);
    picture->setBackgroundColor(Color::white(0.95));
    picture->layer().setBorderColor(Color::white(0, 0.1));
    // Half a point is one pixel at this scale.
    picture->layer().setBorderWidth(0.5);
    view.addSubview(picture);
    return picture;
}

class Row : public CollectionViewCell {
public:
    // Fills the cell for the row with this number. Cells are reused, so it must replace every text
    // and image of the previous row.
    virtual void show(int number, Pictures& pictures) = 0;
};

// A row of shows. The last one is partly off screen.
class ShelfRow : public Row {
public:
    static const CellClass cellClass;
    static constexpr double height = 230, side = 145;

    ShelfRow() {
        title_ = addLabel(contentView(), {margin, 8, width - 2 * margin, 24}, 20);
        // The items begin at 16, 171 and 326 points. The third ends at 471, beyond the width of
        // 375.
        for (int i = 0; i < 3; ++i) {
            auto item = make<View>(Rect(margin + (side + 10) * i, 40, side, 185));
            pictures_.push_back(addPicture(*item, {0, 0, side, side}, 8));
            texts_.push_back(addLabel(*item, {0, 150, side, 17}, 14));
            texts_.push_back(addLabel(*item, {0, 168, side, 15}, 12, Color::gray()));
            contentView().addSubview(item);
        }
    }
    void show(int number, Pictures& pictures) override {
        title_->setText("Shelf " + std::to_string(number));
        for (const auto& picture : pictures_) picture->setImage(pictures.next());
        // Each text gets another number: row 0 shows 31, 62 and so on up to 186. The title is set
        // before, as this loop changes the number.
        for (const auto& text : texts_) text->setText("Harbour Radio " + std::to_string(++number * 31));
    }

private:
    Ref<Label> title_;
    std::vector<Ref<ImageView>> pictures_;
    std::vector<Ref<Label>> texts_;
};

// A card with a shadow, and a text on its image.
class CardRow : public Row {
public:
    static const CellClass cellClass;
    static constexpr double height = 300;
    // With a height of 270, it leaves 10 points above the card and 20 below it for the shadow.
    static constexpr Rect frame{margin, 10, width - 2 * margin, height - 30};

    // Two views share the work: the outer one has the shadow and doesn't clip, the inner one clips
    // the picture to the round corners. Picture, shade and text are added in this order, so that
    // each lies above the one before.
    CardRow() {
        Rect inside({}, frame.size());
        auto shadow = make<View>(frame), card = make<View>(inside);
        shadow->layer().setShadowColor(Color::black());
        shadow->layer().setShadowOpacity(0.2);
        shadow->layer().setShadowRadius(8);
        shadow->setContinuousCornerRadius(14);
        shadow->setBackgroundColor(Color::white());
        card->setContinuousCornerRadius(14);
        card->setClipsToBounds(true);
        card->addSubview(picture_);
        picture_->setFrame(inside);
        auto shade = make<GradientLayer>();
        // From clear to 60 percent black over the lowest 100 points of the card, behind the white
        // text at 230.
        shade->setColors(std::vector{Color::white(0, 0), Color::white(0, 0.6)});
        card->addSubview(make<View>(Rect(0, 170, frame.width, 100), shade));
        text_ = addLabel(*card, {margin, 230, frame.width - 2 * margin, 24}, 20, Color::white());
        shadow->addSubview(card);
        contentView().addSubview(shadow);
    }
    void show(int number, Pictures& pictures) override {
        picture_->setImage(pictures.next());
        text_->setText("Story " + std::to_string(number));
    }

private:
    const Ref<ImageView> picture_ = make<ImageView>();
    Ref<Label> text_;
};

constinit const CellClass ShelfRow::cellClass{"ShelfRow", makeCell<ShelfRow>};
constinit const CellClass CardRow::cellClass{"CardRow", makeCell<CardRow>};

class Store : public Object, public CollectionViewDataSource, public FlowLayoutDelegate {
public:
    int numberOfItems(CollectionView&, int) override { return rowCount; }
    Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path) override {
        auto cell = list.dequeueCell((isCard(path) ? CardRow::cellClass : ShelfRow::cellClass).name, path);
        // The cast holds because both cell classes derive from Row. The same test chooses class,
        // pictures and height, so these always agree.
        static_cast<Row&>(*cell).show(path.item, isCard(path) ? onCards_ : onShelves_);
        return cell;
    }
    std::optional<Size> sizeForItem(CollectionView&, FlowLayout&, IndexPath path) override {
        return Size{width, isCard(path) ? CardRow::height : ShelfRow::height};
    }

private:
    // Rows 2, 5, 8 and so on are cards.
    static bool isCard(IndexPath path) { return path.item % 3 == 2; }

    // Bitmaps of 290 x 290 pixels for shelves and 686 x 540 for cards.
    Pictures onShelves_{{ShelfRow::side, ShelfRow::side}}, onCards_{CardRow::frame.size()};
};

// Milliseconds of a frame, from setting the offset to the last painted pixel. Measures the processor time of this
// thread: otherwise the longest frame would be one during which another program ran.
void firstWayDown(benchmark::State& state) {
    MainQueue::setClock(make<ManualClock>());
    for (auto _ : state) {
        auto store = make<Store>();
        auto window = make<Window>();
        auto list = make<CollectionView>(make<FlowLayout>());
        list->registerCell(ShelfRow::cellClass);
        list->registerCell(CardRow::cellClass);
        list->setDataSource(store);
        list->setDelegate(store);
        list->setBackgroundColor(Color::white());
        list->setFrame(window->bounds());
        window->addSubview(list);
        // The bars cover the top 64 and the bottom 49 points of 667. They are added after the
        // list, so rows pass beneath them.
        for (const Rect& bar : {Rect(0, 0, width, 64), Rect(0, 618, width, 49)}) {
            auto glass = make<VisualEffectView>(VisualEffect::regular);
            glass->setFrame(bar);
            window->addSubview(glass);
        }
        window->setHidden(false);
        MainQueue::runFor(0);

        ScreenPicture screen;
        auto paint = [&] { screen.update({&window->layer()}, window->bounds().size(), scale); };
        // Paints the first screen before memory and frames are measured, so that only the
        // scrolling counts.
        paint();
        double memoryBefore = residentMegabytes();
        std::vector<double> frames;
        while (list->contentOffset().y < list->offsetRange().maxY()) {
            frames.push_back(threadMilliseconds([&] {
                list->setContentOffset({0, list->contentOffset().y + step});
                window->layoutIfNeeded();
                paint();
            }));
            // Runs the work of one frame's time outside the measurement.
            MainQueue::runFor(1 / 60.0);
        }
        state.counters["median"] = median(frames);
        state.counters["longest"] = std::ranges::max(frames);
        state.counters["MB"] = residentMegabytes() - memoryBefore;
    }
    MainQueue::clear();
}
// A second iteration would find the caches filled by the first.
BENCHMARK(firstWayDown)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
