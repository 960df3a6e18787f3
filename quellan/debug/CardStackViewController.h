#pragma once

#include "platform/controllers/ViewController.h"
#include "quellan/Kit.h"

namespace quellan {

class CardStackViewController;
class CardView;

class CardStackViewControllerDelegate {
public:
    virtual ~CardStackViewControllerDelegate() = default;

    virtual void willShowFirstCard(CardStackViewController& stack) = 0;
    virtual void didRemoveLastCard(CardStackViewController& stack) = 0;
};

// Shows short texts on cards, one below the other, the latest at the bottom. A card is removed by a tap, after some
// time, or when there are more than maximumNumberOfCards.
class CardStackViewController : public ui::ViewController {
public:
    static constexpr size_t maximumNumberOfCards = 3;

    explicit CardStackViewController(Weak<CardStackViewControllerDelegate> delegate);
    ~CardStackViewController() override;

    size_t numberOfCards() const { return cards_.size(); }  // includes cards that are fading out
    ui::View& interactionView() const { return *cardStackView_; }

    // popAfter: seconds until the card is removed; negative: never. A tap removes the card and calls the action.
    void pushCard(std::string text, ui::Color tint, double popAfter, std::function<void()> action);
    void popAllCards();

    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;

private:
    void open(const Ref<CardView>& card, double popAfter);
    std::function<void()> popping(const Ref<CardView>& card);
    void pop(const Ref<CardView>& card);
    void remove(const Ref<CardView>& card);
    void layOut();

    const Weak<CardStackViewControllerDelegate> delegate_;
    const Ref<ui::View> cardStackView_ = make<ui::View>();
    std::vector<Ref<CardView>> cards_;  // oldest first
};

}  // namespace quellan
