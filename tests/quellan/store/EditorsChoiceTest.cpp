/*
 * Checks how tall an editors' choice cell is for different content and devices, and that a tap
 * expands a text that was cut off. The first test calls the static size calculation without any
 * view, while the second puts two cells into a real page fed by a hand-operated store and compares
 * their frames before and after a tap.
 */
#include "kit/models/Page.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "quellan/shelves/PageViewController.h"
#include "quellan/store/EditorsChoiceCollectionViewCell.h"
#include "quellan/views/EditorsChoiceView.h"
#include "quellan/views/FadeInDynamicTypeButton.h"
#include "tests/support/ActionPage.h"
#include "tests/support/ManualStore.h"
#include "tests/support/PageTraits.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Cell = EditorsChoiceCollectionViewCell;
using OptionalText = std::optional<std::string>;

const std::string longText(
    "The first time it is funny because a goose is in a lift. The second time it is funny because you know which floor "
    "it wants. By the third time you notice that the caretaker has been in love with the woman from the fourth floor "
    "all along, and that the goose knew before anybody else did. Nobody says a word about it.");

// Collapsed is the default because it is the state in which a long text is cut off and can be
// expanded.
Ref<EditorsChoice> choice(bool showsBadge, OptionalText title, OptionalText text, bool isCollapsed = true) {
    auto choice = make<EditorsChoice>();
    choice->showsBadge = showsBadge;
    choice->title = std::move(title);
    choice->text = std::move(text);
    choice->isCollapsed = isCollapsed;
    return choice;
}

struct EditorsChoiceTest : ui::WindowTest {};

TEST_F(EditorsChoiceTest, HeightDependsOnContentAndDevice) {
    struct Case {
        Ref<EditorsChoice> choice;
        double phone, tablet;
    };
    // The differences between the rows show what each part adds. On the phone the badge accounts
    // for 21 points (170 - 149) and the title for 27 (149 - 122), and an empty title counts like
    // an absent one. A collapsed cell is 122 high even without text, and only the expanded one
    // shrinks to 22.
    const Case cases[] = {
        {choice(true, "Title", longText), 170, 230}, {choice(false, "Title", longText), 149, 209},
        {choice(false, "", longText), 122, 182},     {choice(false, {}, {}), 122, 182},
        {choice(false, {}, {}, false), 22, 22},      {choice(true, "Title", "One line", false), 130, 130},
    };
    for (const auto& [choice, phone, tablet] : cases) {
        SCOPED_TRACE(&choice - &cases[0].choice);
        // The idiom is state of the whole device, so it is set before each measurement; otherwise
        // the value of the previous case would carry over.
        ui::Device::current().setIdiom(ui::InterfaceIdiom::phone);
        EXPECT_EQ(Cell::size(*choice, {335, 600}, false, *pageTraits()), ui::Size(335, phone));
        ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
        EXPECT_EQ(Cell::size(*choice, {335, 600}, false, *pageTraits({1024, 768})), ui::Size(335, tablet));
    }
}

TEST_F(EditorsChoiceTest, ATapExpandsATruncatedText) {
    auto shelf = make<Shelf>(ShelfContentType::editorsChoice);
    // One item needs expanding and one does not, so the same page shows both behaviours.
    shelf->items = {choice(true, "Why", longText), choice(false, {}, "One line")};
    auto content = make<Page>();
    content->shelves = {shelf};
    auto store = make<ManualStore>();
    auto page = make<PageViewController>(make<PagePresenter>(store, nullptr, ui::Url::parse("store:/choice")),
                                         make<ArtworkLoader>(ClientConfiguration{.store = store}));
    window->setRootViewController(page);
    settle();
    store->answer<Ref<Page>>(content);
    settle();

    // Fetches the cell anew at each call, so checks after a tap see whatever cell the list shows
    // by then.
    auto cell = [&](int item) { return ui::as<Cell>(page->collectionView().cellForItem({0, item})); };
    EXPECT_TRUE(cell(1)->badgeView().isHidden());
    EXPECT_TRUE(cell(1)->moreButton().isHidden());
    ASSERT_FALSE(cell(0)->moreButton().isHidden());
    double lineHeight = cell(0)->textLabel().font().lineHeight();
    EXPECT_EQ(cell(0)->textLabel().frame().height, 3 * lineHeight);
    tap(cell(0)->moreButton());
    ui::MainQueue::runFor(1);
    EXPECT_TRUE(cell(0)->moreButton().isHidden());
    EXPECT_GT(cell(0)->textLabel().frame().height, 5 * lineHeight);
    // The cell has to grow together with its label, or the expanded text would run out of its
    // bottom edge.
    EXPECT_LE(cell(0)->textLabel().frame().maxY(), cell(0)->bounds().height);

    // A text that fits has nothing to expand, so a tap must leave the height alone.
    double height = cell(1)->frame().height;
    tap(*cell(1));
    ui::MainQueue::runFor(1);
    EXPECT_EQ(cell(1)->frame().height, height);
}

}  // namespace
}  // namespace quellan
