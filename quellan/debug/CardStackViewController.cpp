/*
 * Stacks cards and animates them in and out. pushCard() adds a closed card, lays it out, closes
 * the oldest cards above the limit and opens the new one; taps, timers and the limit all end in
 * pop(), which closes a card and calls remove() after the animation. A card's alpha is its state:
 * layout gives height to open cards alone, so changing the alpha and laying out inside an
 * animation moves the cards below too. Cards stay in cards_ until they have faded out.
 */
#include "quellan/debug/CardStackViewController.h"

#include "platform/base/MainQueue.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/layers/Animation.h"
#include "quellan/theme/DynamicTypeLabel.h"

namespace quellan {

namespace {

constexpr double sideMargin = 16, spacing = 16, corner = 10;
constexpr ui::EdgeInsets cardMargins{8, 16, 8, 16};
constexpr int maximumNumberOfLines = 5;

// Touches stay allowed, so a card can be tapped while it or another one is moving.
void animate(const std::function<void()>& changes, ui::AnimationCompletion completion) {
    constexpr double duration = 0.3;
    ui::animate(duration, {.allowsTouches = true}, changes, std::move(completion));
}

}  // namespace

// A tinted card with a text. A closed card is transparent and has no height.
class CardView : public ui::View {
public:
    CardView(std::string text, ui::Color tint);

    bool isOpen() const { return alpha() > 0; }
    void setOpen(bool open) { setAlpha(open ? 1 : 0); }
    void setTapAction(std::function<void()> action) { tapAction_ = std::move(action); }

    // Set when the opening animation has ended and the card has a time limit, else null.
    Ref<ui::Task> pendingPop;

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    const Ref<ui::View> tintView_ = make<ui::View>();
    const Ref<DynamicTypeLabel> label_ =
        make<DynamicTypeLabel>(FontUseCase::standardBody, maximumNumberOfLines, ui::LineBreak::wordWrap);
    // Called without a check, so it must be set before the card can be tapped.
    std::function<void()> tapAction_;
};

CardView::CardView(std::string text, ui::Color tint) {
    setBackgroundColor(ui::Color::white());
    setCornerRadius(corner);
    // Clips the label, which keeps its full height while the card is lower.
    setClipsToBounds(true);
    tintView_->setBackgroundColor(tint);
    tintView_->setUserInteractionEnabled(false);
    label_->setText(std::move(text));
    addSubviews({tintView_, label_});
    auto tap = make<ui::TapGestureRecognizer>();
    tap->addTarget(this, [this](ui::GestureRecognizer&) { tapAction_(); });
    addGestureRecognizer(tap);
}

// With 300 available and a text 40 high, the label gets 300 - 16 - 16 = 268 in width and the card
// is 8 + 40 + 8 = 56 high.
ui::Size CardView::sizeThatFits(ui::Size available) {
    double width = available.width - cardMargins.left - cardMargins.right;
    double height = label_->sizeThatFits({width, ui::unlimited}).height;
    return {available.width, cardMargins.top + height + cardMargins.bottom};
}

// The label is laid out for the open card, so that the text doesn't move while the card opens or closes.
void CardView::layoutSubviews() {
    tintView_->setFrame(bounds());
    ui::Rect card{{}, sizeThatFits(bounds().size())};
    label_->setFrame(card.inset(cardMargins));
}

// Stack.

CardStackViewController::CardStackViewController(Weak<CardStackViewControllerDelegate> delegate)
    : delegate_(std::move(delegate)) {}

CardStackViewController::~CardStackViewController() = default;

void CardStackViewController::viewDidLoad() {
    ViewController::viewDidLoad();
    view().addSubview(cardStackView_);
}

void CardStackViewController::viewDidLayoutSubviews() {
    ViewController::viewDidLayoutSubviews();
    ui::Rect room = view().safeAreaFrame().inset({0, sideMargin, 0, sideMargin});
    double bottom = 0;
    // Two open cards of height 56 get y = 16 and y = 88, and the stack ends at 144. A closed card
    // doesn't move `bottom`, so the card after it takes its place.
    for (const auto& card : cards_) {
        double height = card->isOpen() ? card->sizeThatFits(room.size()).height : 0;
        card->setFrame({0, bottom + spacing, room.width, height});
        if (card->isOpen()) bottom = card->frame().maxY();
    }
    cardStackView_->setFrame({room.x, room.y, room.width, bottom});
}

// Forces the layout to happen now. In an animation block, this is what makes the new frames part
// of the animation.
void CardStackViewController::layOut() {
    view().setNeedsLayout();
    view().layoutIfNeeded();
}

void CardStackViewController::pushCard(std::string text, ui::Color tint, double popAfter,
                                       std::function<void()> action) {
    auto delegate = delegate_.lock();
    // Comes before the card is added and laid out, so that the delegate can prepare the place
    // where it appears. Cards that are fading out still count, so this call alternates with
    // didRemoveLastCard().
    if (delegate && cards_.empty()) delegate->willShowFirstCard(*this);

    auto card = make<CardView>(std::move(text), tint);
    card->setTapAction([pop = popping(card), action = std::move(action)] {
        pop();
        if (action) action();
    });
    card->setOpen(false);
    cardStackView_->addSubview(card);
    cards_.push_back(card);
    layOut();  // otherwise the card would be animated from the top left corner

    // With four cards, i = 0 passes as 0 + 3 < 4 and the oldest is popped. The new card is among
    // the last three and stays. The loop uses a copy so that changes to cards_ can't disturb it.
    auto shown = cards_;
    for (size_t i = 0; i + maximumNumberOfCards < shown.size(); ++i) pop(shown[i]);
    open(card, popAfter);
}

void CardStackViewController::open(const Ref<CardView>& card, double popAfter) {
    // Runs after the opening animation, so popAfter doesn't include its 0.3 seconds. A card popped
    // in the meantime is no longer open and gets no timer.
    auto startWaiting = [weakCard = Weak<CardView>(card), popAfter, pop = popping(card)](bool) {
        auto card = weakCard.lock();
        if (card && card->isOpen() && popAfter >= 0) card->pendingPop = ui::MainQueue::after(popAfter, pop);
    };
    auto open = [&] {
        card->setOpen(true);
        layOut();
    };
    animate(open, startWaiting);
}

// Holds both weakly: the card stores this function in its tap action, and a strong reference there
// would keep the card alive forever.
std::function<void()> CardStackViewController::popping(const Ref<CardView>& card) {
    return [weakSelf = Weak<CardStackViewController>(this), weakCard = Weak<CardView>(card)] {
        auto self = weakSelf.lock();
        auto card = weakCard.lock();
        if (self && card) self->pop(card);
    };
}

void CardStackViewController::pop(const Ref<CardView>& card) {
    if (!card->isOpen()) return;  // already fading out
    if (card->pendingPop) card->pendingPop->cancel();
    auto close = [&] {
        card->setOpen(false);
        layOut();
    };
    // The captured Ref keeps the card alive until it has faded out, and gives remove() a reference
    // that isn't an element of the vector it erases from.
    animate(close, [weakSelf = Weak<CardStackViewController>(this), card](bool) {
        if (auto self = weakSelf.lock()) self->remove(card);
    });
}

void CardStackViewController::popAllCards() {
    for (const auto& card : std::vector(cards_)) pop(card);
}

void CardStackViewController::remove(const Ref<CardView>& card) {
    card->removeFromSuperview();
    std::erase(cards_, card);
    auto delegate = delegate_.lock();
    if (delegate && cards_.empty()) delegate->didRemoveLastCard(*this);
}

}  // namespace quellan
