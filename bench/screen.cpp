/*
 * Times the painting of a scrolling list on a window of phone size, and measures the heap memory
 * that painted labels and image views give back. The scrolling benchmark moves the list by a fixed
 * step, lays it out and paints the window to a bitmap. The data source counts the rows it has
 * filled, and the change of this count tells whether a frame belongs to the moving or the arriving
 * ones. The memory benchmark needs no list and reuses only the helpers for text and artwork.
 */
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "bench/Timing.h"
#include "platform/lists/FlowLayout.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"
#include "platform/views/VisualEffectView.h"
#include "platform/views/Window.h"

// A list of episodes that scrolls endlessly on a phone. Each step repaints the whole window.

namespace {

using namespace ui;

// A step is shorter than a row, so some frames bring a new row and others don't: 19 steps cover
// 760 points, the height of ten rows.
constexpr double scale = 2, rowHeight = 76, step = 40;

// Creates a different image for each row.
Ref<Image> newArtwork(int number) {
    // Sixteen bitmaps are filled once, on the first call, and shared from then on, so that making
    // pixels does not count in later frames. Rows 0 and 16 use the same one.
    static const std::vector<Ref<Bitmap>> bitmaps = [] {
        std::vector<Ref<Bitmap>> bitmaps;
        for (int i = 0; i < 16; ++i) {
            auto bitmap = make<Bitmap>(240, 240, Bitmap::Format::opaque);
            for (int y = 0; y < 240; ++y) {
                // The shift applies before the "or": the upper 24 bits of the product become the
                // colour, and the top byte stays 0xff. The unsigned product may overflow, which
                // just wraps around.
                for (int x = 0; x < 240; ++x)
                    bitmap->row(y)[x] = 0xff000000 | unsigned(x * y + i * 7919) * 2654435761u >> 8;
            }
            bitmaps.push_back(bitmap);
        }
        return bitmaps;
    }();
    const Ref<Bitmap>& bitmap = bitmaps[number % bitmaps.size()];
    // The pixels are the same as before. Announcing a change is what lets a shared bitmap count as
    // a different image for each row.
    bitmap->pixelsChanged();
    return make<Image>(bitmap, scale);
}

// Makes a text of exactly the given length, by cutting it or by adding dots. With a length of 60,
// row 7 has 58 characters and gets two dots, while row 1234 has 61 and loses the last.
std::string newText(int number, size_t length) {
    std::string text = std::to_string(number) + " A conversation about music, machines, memory and the sea";
    text.resize(length, '.');
    return text;
}

// The subviews are created once and stay with the cell. When the list reuses it for another row,
// show() replaces only the image and the texts, and the frames come from layoutSubviews().
class EpisodeCell : public CollectionViewCell {
public:
    static const CellClass cellClass;

    EpisodeCell() {
        setBackgroundColor(Color::white());
        picture_->setContinuousCornerRadius(8);
        picture_->setClipsToBounds(true);
        title_->setFont(Font::system(16, FontWeight::semibold));
        subtitle_->setFont(Font::system(13));
        subtitle_->setTextColor(Color::gray());
        hairline_->setBackgroundColor(Color::white(0.8));
        // The conversions give the list's elements one common type, without which it could not be
        // deduced.
        for (const auto& view : {Ref<View>(picture_), Ref<View>(title_), Ref<View>(subtitle_), hairline_})
            contentView().addSubview(view);
    }

    void show(int number) {
        picture_->setImage(newArtwork(number));
        title_->setText(newText(number, 40));
        subtitle_->setText(newText(number, 60));
    }

    void layoutSubviews() override {
        Size size = bounds().size();
        picture_->setFrame({16, 8, 60, 60});
        // The texts start at 92 and keep a margin of 16 on the right: at a width of 375 they are
        // 267 wide and end at 359.
        title_->setFrame({92, 17, size.width - 108, title_->font().lineHeight()});
        subtitle_->setFrame({92, 41, size.width - 108, subtitle_->font().lineHeight()});
        // Half a point is one pixel at a scale of 2. The line runs to the right edge, unlike the
        // texts.
        hairline_->setFrame({92, size.height - 0.5, size.width - 92, 0.5});
    }

private:
    const Ref<ImageView> picture_ = make<ImageView>();
    const Ref<Label> title_ = make<Label>(), subtitle_ = make<Label>();
    const Ref<View> hairline_ = make<View>();
};

constinit const CellClass EpisodeCell::cellClass{"EpisodeCell", makeCell<EpisodeCell>};

class Episodes : public Object, public CollectionViewDataSource, public FlowLayoutDelegate {
public:
    // At 76 points each, the rows alone last for 380,000 steps of 40 points.
    int numberOfItems(CollectionView&, int) override { return 200'000; }

    Ref<CollectionViewCell> cellForItem(CollectionView& list, IndexPath path) override {
        auto cell = list.dequeueCell(EpisodeCell::cellClass.name, path);
        // The cast relies on EpisodeCell being the class registered under this name.
        static_cast<EpisodeCell&>(*cell).show(path.item);
        ++shownRows;
        return cell;
    }

    std::optional<Size> sizeForItem(CollectionView&, FlowLayout&, IndexPath) override { return Size{375, rowHeight}; }

    int shownRows = 0;
};

// Shows the list in a visible window and lays it out once, so the first rows are filled before
// anything is timed. The bar is added after the list and therefore lies above it.
struct PhoneScreen {
    explicit PhoneScreen(bool hasBar) {
        list->registerCell(EpisodeCell::cellClass);
        list->setDataSource(episodes);
        list->setDelegate(episodes);
        list->setBackgroundColor(Color::white());
        list->setFrame(window->bounds());
        window->addSubview(list);
        if (hasBar) {
            auto bar = make<VisualEffectView>(VisualEffect::regular);
            bar->setFrame({0, 0, 375, 64});
            window->addSubview(bar);
        }
        window->setHidden(false);
        window->layoutIfNeeded();
    }

    void scroll() {
        list->setContentOffset({0, list->contentOffset().y + step});
        window->layoutIfNeeded();
    }

    const Ref<Episodes> episodes = make<Episodes>();
    const Ref<Window> window = make<Window>();
    const Ref<CollectionView> list = make<CollectionView>(make<FlowLayout>());
};

// Medians in µs. "moving": painting a frame whose rows were all painted before. "arriving": a frame with a new row,
// from the scrolling step to the last pixel, including the row's content, text layout and image scaling.
void scrollingScreen(benchmark::State& state) {
    PhoneScreen phone(state.range(0));
    // 750 × 1334 pixels at a scale of 2 are 375 × 667 points.
    Canvas canvas(make<Bitmap>(750, 1334, Bitmap::Format::opaque), scale);
    std::vector<double> moving, arriving;
    for (auto _ : state) {
        int rows = phone.episodes->shownRows;
        double layout = milliseconds([&] { phone.scroll(); });
        double painting = milliseconds([&] { Window::drawAll(canvas); });
        // An unchanged count means that no row was filled during the step, so only the painting is
        // recorded and the layout time is dropped. Otherwise the frame counts with both.
        if (phone.episodes->shownRows == rows)
            moving.push_back(painting);
        else
            arriving.push_back(layout + painting);
    }
    state.counters["moving"] = median(moving) * 1000;
    state.counters["arriving"] = median(arriving) * 1000;
}
BENCHMARK(scrollingScreen)->ArgName("bar")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// The memory that is released with 1,000 labels and 1,000 image views after they were painted. Their image is retained.
void memoryOfRows(benchmark::State& state) {
    Canvas canvas(make<Bitmap>(750, 1334, Bitmap::Format::opaque), scale);
    Ref<Image> artwork = newArtwork(0);
    for (auto _ : state) {
        auto window = make<Window>();
        // The views share two frames near the top instead of forming a list, so all of them lie
        // within the window when it is painted.
        for (int i = 0; i < 1000; ++i) {
            auto label = make<Label>(Rect(92, 17, 267, 20));
            label->setText(newText(i, 60));
            window->addSubview(label);
            auto picture = make<ImageView>(artwork);
            picture->setFrame({16, 8, 60, 60});
            window->addSubview(picture);
        }
        window->setHidden(false);
        window->layoutIfNeeded();
        Window::drawAll(canvas);
        // Counts the bytes in use after painting, so whatever the views allocated for it and still
        // hold is included. The value covers the process's main heap use, not just this window.
        size_t before = mallinfo2().uordblks;
        // Releases the window and with it the views. The artwork survives through the reference
        // held outside the loop.
        window = {};
        state.counters["bytes"] = double(before - mallinfo2().uordblks);
    }
}
BENCHMARK(memoryOfRows)->Iterations(1);

}  // namespace
