/*
 * Shows a page in a card over a darkened window while a registered view is long-pressed, and keeps
 * it there until a tap or the loss of the source view ends it. The press asks the delegate for the
 * page when it is about to begin, stores it, and hands it to a new Preview in its target action. A
 * tap on the card commits the page to the delegate, and one beside it fades the card out. Both
 * ways pass through end(), which lets only the first of them proceed.
 */
#include "platform/input/Previewing.h"

#include "platform/controllers/PageCard.h"
#include "platform/controllers/PresentationRun.h"
#include "platform/graphics/Pixels.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/layers/Animation.h"
#include "platform/views/Device.h"
#include "platform/views/Window.h"

namespace ui {

namespace {

constexpr double fadeDuration = 0.25;

// Darkens the window except for the context's sourceRect(); once the window has been resized, all of it.
class PreviewShade : public View {
public:
    PreviewShade(Ref<PreviewingContext> context, Size window)
        : View({{}, window}), context_(std::move(context)), sizeWhenPressed_(window) {
        setAutoresizing({true, true});
        // The shape depends on the size, so a stretched old drawing would be wrong.
        setContentMode(ContentMode::redraw);
    }

    void draw(Canvas& canvas) override {
        canvas.setFillColor(Color::white(0, 0.4));
        canvas.fill(shape());
    }

private:
    Path shape() const {
        Path shape = Path::rect(bounds());
        Ref<View> source = context_->sourceView();
        // The size is compared because a resized window may have moved the source away from the
        // place that was pressed.
        if (!source || context_->sourceRect().isNull() || bounds().size() != sizeWhenPressed_) return shape;
        Rect bright = convertRect(context_->sourceRect(), source.get(), this);
        constexpr double roundness = 8;
        // Maps x to 2 * midX - x: with edges at 100 and 200, 100 becomes 200 and 200 becomes 100.
        // The outline keeps its place but runs the other way.
        Transform mirroring{-1, 0, 0, 1, 2 * bright.midX(), 0};  // only a path of opposite direction cuts a hole
        auto hole = Path::rounded(bright, roundness).transformed(mirroring).segments();
        // Added to the same path as the window's rectangle, since the two directions only cancel
        // out within one fill.
        shape.moveTo(hole.front().start);
        for (const auto& segment : hole) shape.curveTo(segment.control1, segment.control2, segment.end);
        shape.close();
        return shape;
    }

    Ref<PreviewingContext> context_;
    const Size sizeWhenPressed_;
};

}  // namespace

// Shows the page in a card, in front of everything in the window. Touches do not reach the page.
class Preview : public View {
public:
    Preview(Ref<PreviewingContext> context, Ref<ViewController> page, const Window& window)
        : View({{}, window.bounds().size()}),
          context_(context),
          page_(std::move(page)),
          shade_(make<PreviewShade>(std::move(context), window.bounds().size())),
          card_(make<PageCard>()) {
        setAutoresizing({true, true});
        addSubview(shade_);
        // There is no window yet, so this only sets the card's frame. open() needs its width for
        // the page's traits.
        placeCard();
        addSubview(card_);
        auto tap = make<TapGestureRecognizer>();
        tap->addTarget(
            this, [this](GestureRecognizer& tap) { card_->frame().contains(tap.location(this)) ? commit() : close(); });
        addGestureRecognizer(tap);
    }

    // The page gets the traits for the card's width before its view is put there. The closed look
    // is set without animation first, to give the fade a starting point.
    void open(Window& window) {
        page_->overrideTraits(Device::current().traitsOfWindow(card_->bounds().width));
        card_->hold(page_->view());
        window.addSubview(*this);
        withoutAnimation([this] { setOpen(false); });
        animate(fadeDuration, {.curve = Curve::easeOut}, [this] { setOpen(true); });
        // The preview holds this subscription itself, so the callback refers to it weakly.
        sourceObserver_ = Window::beforeLayout([self = Weak<Preview>(this)] {
            if (auto preview = self.lock()) preview->closeWithSource();
        });
    }

    // Every hit inside the preview counts as the preview itself. Its tap recognizer thus gets the
    // touch and compares the location with the card's frame.
    View* hitTest(Point point) override { return View::hitTest(point) ? this : nullptr; }
    void layoutSubviews() override { placeCard(); }
    void traitCollectionDidChange(const TraitCollection* previous) override {
        View::traitCollectionDidChange(previous);
        placeCard();
    }

private:
    void placeCard() {
        constexpr Size largest{500, 640};
        constexpr double sideMargin = 20, verticalMargin = 64;
        // A window of 390 x 844 leaves 350 x 716, and the card becomes 350 x 640. A preferred
        // height of 300 reduces that to 350 x 300; a preferred width is not used.
        Size room = bounds().inset({verticalMargin, sideMargin, verticalMargin, sideMargin}).size();
        Size size{std::min(room.width, largest.width), std::min(room.height, largest.height)};
        Size preferred = page_->preferredContentSize();
        if (preferred.height > 0) size.height = std::min(size.height, preferred.height);
        Rect frame = centered({{}, size}, bounds(), traitCollection().displayScale);
        if (!window() || isOver_)
            return card_->setFrame(frame);  // the page is not on the card yet, or may have left it
        // The page is told its new size and traits together with the change of the frame.
        page_->changeSize(size, Device::current().traitsOfWindow(size.width), nullptr, [&] { card_->setFrame(frame); });
    }

    void setOpen(bool isOpen) {
        constexpr double smaller = 0.9;
        shade_->setAlpha(isOpen ? 1 : 0);
        card_->setAlpha(isOpen ? 1 : 0);
        card_->layer().setTransform(isOpen ? Transform() : Transform::scale(smaller, smaller));
    }

    // Closes the preview when its source leaves the window, for example because a link from outside has opened a page.
    void closeWithSource() {
        Ref<View> source = context_->sourceView();
        // Checked before layouts of the window. Once the preview is over, close() returns at once.
        if (!source || !source->window()) close();
    }

    // Returns false if the preview has already ended. After this call, the delegate may show the page elsewhere.
    bool end() {
        if (std::exchange(isOver_, true)) return false;
        // Removes the card's traits before the page can be shown elsewhere. From here on,
        // placeCard() leaves the page's size alone.
        page_->overrideTraits({});
        return true;
    }

    void close() {
        if (!end()) return;
        // The completion holds a strong reference, so the preview exists until the fade is over
        // and it has been removed.
        animate(
            fadeDuration, [this] { setOpen(false); }, [self = Ref<Preview>(this)](bool) { self->remove(); });
    }

    void commit() {
        if (!end()) return;
        // Keeps this object alive in case remove() drops the last other reference to it.
        Ref<Preview> self = this;
        crossDissolve(window()->layer(), fadeDuration, [this] {
            // The page must have left the card before the delegate shows it.
            remove();
            if (auto delegate = context_->delegate()) delegate->commit(*context_, page_);
        });
    }

    void remove() {
        PresentationRun::dismissAllAbove(*page_);
        removeFromSuperview();
        // During the fade of close(), the page may have been shown elsewhere, and must not be
        // taken out of there.
        if (page_->view().isDescendantOf(*card_)) page_->view().removeFromSuperview();
    }

    // Declared before shade_, because members are initialized in this order: the constructor
    // copies its parameter here before it moves it into the shade.
    Ref<PreviewingContext> context_;
    Ref<ViewController> page_;
    Ref<PreviewShade> shade_;
    Ref<PageCard> card_;
    Subscription sourceObserver_;
    bool isOver_ = false;
};

namespace {

// Begins if the delegate provides a page for the pressed point.
class PreviewPress : public LongPressGestureRecognizer, public virtual GestureDelegate {
public:
    explicit PreviewPress(Ref<PreviewingContext> context) : context_(std::move(context)) {
        setDelegate(this);
        addTarget(this, [this](GestureRecognizer&) {
            Window* window = view() ? view()->window() : nullptr;
            // Taking the page out makes sure that a press opens one preview: the action also runs
            // when the press changes or ends, and then finds null.
            Ref<ViewController> page = std::exchange(page_, nullptr);
            if (page && window) make<Preview>(context_, page, *window)->open(*window);
        });
    }

    const PreviewingContext* context() const { return context_.get(); }

    bool shouldBegin(GestureRecognizer&) override {
        Ref<PreviewingDelegate> delegate = context_->delegate();
        if (!delegate || !isLatest()) return false;
        // Clears the area of the previous press, in case pageFor() sets none this time.
        context_->setSourceRect(Rect::null());
        page_ = delegate->pageFor(*context_, location(view()));
        return page_ != nullptr;
    }

private:
    // The last press in the view's list wins and the earlier ones refuse to begin. The view is not
    // null here, as TouchDelivery::mayBegin() has checked it.
    bool isLatest() const {
        Ref<PreviewPress> latest;
        for (const auto& recognizer : view()->gestureRecognizers()) {
            if (auto press = as<PreviewPress>(recognizer)) latest = press;
        }
        return latest == this;
    }

    Ref<PreviewingContext> context_;
    Ref<ViewController> page_;
};

}  // namespace

PreviewingContext::PreviewingContext(Weak<PreviewingDelegate> delegate, View& source)
    : delegate_(std::move(delegate)), sourceView_(source) {}

Ref<PreviewingContext> registerPreviewing(Weak<PreviewingDelegate> delegate, View& source) {
    auto context = make<PreviewingContext>(std::move(delegate), source);
    // The recognizer holds the context, so the registration lasts even if the caller drops the
    // result.
    source.addGestureRecognizer(make<PreviewPress>(context));
    return context;
}

void unregisterPreviewing(PreviewingContext& context) {
    Ref<View> source = context.sourceView();
    if (!source) return;
    // Loops over a copy, because removing a recognizer changes the view's list.
    for (const auto& recognizer : std::vector(source->gestureRecognizers())) {
        auto press = as<PreviewPress>(recognizer);
        if (press && press->context() == &context) source->removeGestureRecognizer(*press);
    }
}

}  // namespace ui
