/*
 * Shows an updates page in a navigation stack, hands it a model of available and recent apps, and
 * reads the result from its cells, dividers and tab badge. finish() changes the state of an app in
 * the controller that the page observes, which moves the app from the available to the recent
 * section. That controller is the default of OfferButtonPresenter, so it has to be in place before
 * the page is made. The main queue must run before such a change can be checked.
 */
#include "kit/models/Lockup.h"
#include "kit/models/Updates.h"
#include "platform/controls/TabBar.h"
#include "quellan/shelves/ActionCollectionViewCell.h"
#include "quellan/store/UpdatesLockupCollectionViewCell.h"
#include "quellan/store/UpdatesViewController.h"
#include "quellan/views/DividerView.h"
#include "quellan/views/FadeInDynamicTypeButton.h"
#include "tests/quellan/store/StoreListTest.h"

namespace quellan {
namespace {

struct UpdatesPageTest : StoreListTest {
    // Section 0 holds the link to the purchased apps, so the apps begin at section 1.
    static constexpr int available = 1, recent = 2;

    // The id and the title come from the same number, so finish(1) and the label "App 1" mean the
    // same app. Without notes, releaseNotes stays null, which is not the same as an empty
    // paragraph.
    static Ref<Lockup> app(int number, const std::optional<std::string>& notes) {
        auto app = make<Lockup>();
        app->tolmId = TolmId(number);
        app->title = "App " + std::to_string(number);
        if (!notes) return app;
        app->releaseNotes = make<Paragraph>();
        app->releaseNotes->text = {*notes};
        return app;
    }
    // The parameters hide the section constants of the same names.
    void answer(std::vector<Ref<Lockup>> available, std::vector<Ref<Lockup>> recent) {
        auto updates = make<Updates>();
        updates->available = std::move(available);
        updates->recent = std::move(recent);
        StoreListTest::answer(updates);
    }
    void finish(int number) {
        states->setState(TolmId(number), {AppState::Openable()});
        ui::MainQueue::runFor(1);
    }
    ui::CollectionView& list() const { return page->collectionView(); }
    Ref<UpdatesLockupCollectionViewCell> cell(int section, int item) const {
        return ui::as<UpdatesLockupCollectionViewCell>(list().cellForItem({section, item}));
    }
    std::vector<int> dividers() const {  // positions of the apps with a divider below
        std::vector<int> items;
        // The rectangle is larger than the windows used here, so dividers below the visible part
        // count too. The positions do not tell the section.
        auto elements = list().collectionViewLayout()->layoutAttributesForElements({0, 0, 2000, 5000});
        for (const auto& element : *elements)
            if (element.category == ui::ElementCategory::decoration) items.push_back(element.indexPath.item);
        return items;
    }
    std::optional<std::string> badge() const { return stack->tabBarItem()->badgeValue(); }

    const std::string longNotes = std::string(400, 'n') + " " + std::string(400, 'o');
    // Must be called before the page is created, since the page observes these states.
    static Ref<AppStateController> statesInUse() {
        auto states = make<AppStateController>(std::vector<Ref<AppStateDataSourceProtocol>>(), AppTransitionRules());
        OfferButtonPresenter::setDefaultController(states);
        return states;
    }

    // Declared before page, since members are initialised in this order.
    const Ref<AppStateController> states = statesInUse();
    const Ref<UpdatesViewController> page = show(make<UpdatesViewController>(artworkLoader));
};

TEST_F(UpdatesPageTest, AnUpdatedAppMovesDownAndAnEmptySectionTakesNoRoom) {
    EXPECT_TRUE(failsAndRetries(*page));
    answer({app(1, "One"), app(2, "Two")}, {app(3, "Three")});
    EXPECT_EQ(badge(), "2");
    // The divider is below the first of two available apps. The last app of a section has none, so
    // the single recent app adds nothing.
    EXPECT_EQ(dividers(), std::vector{0});
    double top = cell(available, 0)->frame().y;
    finish(1);
    EXPECT_EQ(badge(), "1");
    EXPECT_TRUE(label(*cell(recent, 0), "App 1"));
    // Now App 2 is alone in its section, and the divider belongs to the recent section with App 1
    // and App 3.
    EXPECT_EQ(dividers(), std::vector{0});
    finish(2);
    EXPECT_EQ(badge(), std::nullopt);
    // With no available apps left, the first recent app stands exactly where the first available
    // one stood, so neither a header nor a gap remains.
    EXPECT_EQ(cell(recent, 0)->frame().y, top);
    EXPECT_FALSE(label(list(), "Available"));
}

TEST_F(UpdatesPageTest, MoreExpandsTheNotesOfItsApp) {
    answer({app(1, "One"), app(2, std::nullopt), app(3, longNotes), app(4, longNotes)}, {});
    EXPECT_TRUE(cell(available, 0)->expandableTextView().moreButton().isHidden());
    EXPECT_TRUE(cell(available, 1)->expandableTextView().moreButton().isHidden());
    // This moves the other apps up: position 1 held App 2 without notes and now holds App 3 with
    // long ones. The button tapped below must therefore expand the notes of App 3.
    finish(1);
    double height = cell(available, 1)->frame().height;
    tap(cell(available, 1)->expandableTextView().moreButton());
    ui::MainQueue::runFor(1);
    EXPECT_GT(cell(available, 1)->frame().height, height);
}

TEST_F(UpdatesPageTest, WidePagesHaveTwoColumns) {
    auto loud = app(2, longNotes);
    // The larger font makes these notes taller than those beside them, so equal cell sizes below
    // show that a row takes the height of its tallest cell.
    loud->releaseNotes->text = {ui::AttributedString(longNotes, {.font = ui::Font::system(40)})};
    answer({app(1, longNotes), loud, app(3, "Three")}, {});
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    ui::Screen::main().setBounds({0, 0, 1024, 768});
    ui::MainQueue::runFor(1);
    EXPECT_EQ(cell(available, 0)->frame().y, cell(available, 1)->frame().y);
    EXPECT_EQ(cell(available, 0)->frame().size(), cell(available, 1)->frame().size());
    EXPECT_GT(cell(available, 2)->frame().y, cell(available, 1)->frame().maxY());
    EXPECT_LT(cell(available, 0)->expandableTextView().frame().maxY(), cell(available, 0)->bounds().height);
    // Both apps of the first row have a divider, and the app in the last row has none.
    EXPECT_EQ(dividers(), (std::vector{0, 1}));
}

TEST_F(UpdatesPageTest, DividersAroundTheLinkEndAtThePageOrItsContent) {
    answer({app(1, "One")}, {});
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    // At 1366 points the divider starts at the margin of 51 and runs to the right edge of the
    // page. At 1920 the content is centred, with (1920 - 1366) / 2 = 277 more points on both
    // sides, and the divider ends with the content.
    for (const auto& [width, inset] :
         {std::pair(1366, ui::EdgeInsets{0, 51, 0, 0}), std::pair(1920, ui::EdgeInsets{0, 277 + 51, 0, 277 + 51})}) {
        ui::Screen::main().setBounds({0, 0, double(width), 1024});
        ui::MainQueue::runFor(1);
        auto above = ui::as<DividerView>(list().supplementaryView(ui::sectionHeader, {0, 0}));
        auto link = ui::as<ActionCollectionViewCell>(list().cellForItem({0, 0}));
        EXPECT_EQ(above->separatorInset(), inset);
        EXPECT_EQ(link->row().separatorInset(), inset);
    }
}

TEST_F(UpdatesPageTest, TheBadgeOfTheTabIsRemovedWithThePage) {
    answer({app(1, "One")}, {});
    EXPECT_EQ(badge(), "1");
    tap(*label(list(), "Update All"));
    tap(*label(list(), "Purchased"));
    EXPECT_EQ(root->runner->performed.size(), 2u);
    // The fixture still owns the page here, so the badge has to go when the page leaves the stack,
    // not when it is destroyed.
    stack->setViewControllers({make<ui::ViewController>()});
    settle();
    EXPECT_EQ(badge(), std::nullopt);
}

}  // namespace
}  // namespace quellan
