/*
 * Tests the search header on its own, outside of the search page. A recording delegate turns its
 * calls into strings, so their order and terms can be compared as lists, while other tests measure
 * the header's height and the places of its parts. No container sizes the header here: show()
 * creates it, and layOut() has to be called again after a change that may alter its height.
 */
#include "platform/controls/SegmentedControl.h"
#include "quellan/search/SearchHeaderView.h"
#include "quellan/theme/DynamicTypeButton.h"
#include "tests/support/PageTraits.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

// The term follows a space, so a call with an empty term is recorded with a trailing one, as in
// "began ". A cancellation carries no term.
struct Events : ui::Object, public virtual SearchHeaderViewDelegate {
    void searchTermChaged(const std::string& term) override { list.push_back("changed " + term); }
    void searchSubmitted(const std::string& term) override { list.push_back("submitted " + term); }
    void searchDidBeginEditing(const std::string& term) override { list.push_back("began " + term); }
    void searchDidEndEditing(const std::string& term) override { list.push_back("ended " + term); }
    void searchCancelled() override { list.push_back("cancelled"); }
    void searchSourceChanged(const std::string& term) override { list.push_back("source " + term); }

    // Empties the list as well, so a check sees just the calls made since the one before.
    std::vector<std::string> take() { return std::exchange(list, {}); }

    std::vector<std::string> list;
};

struct SearchHeaderTest : ui::WindowTest {
    using List = std::vector<std::string>;

    // May be called again for another width, after which the member refers to the new header.
    void show(double width) {
        ui::Screen::main().setBounds({0, 0, width, 700});
        header = make<SearchHeaderView>(pageTraits({width, 700}));
        header->setDelegate(events);
        window->addSubview(header);
        layOut();
    }
    // The queue runs first, so that the header is measured after pending changes have taken
    // effect.
    void layOut() {
        ui::MainQueue::runFor(1);
        header->setFrame({{}, header->sizeThatFits(window->bounds().size())});
        settle();
    }

    const Ref<Events> events = make<Events>();
    Ref<SearchHeaderView> header;
};

TEST_F(SearchHeaderTest, NotifiesItsDelegateInOrder) {
    show(375);
    SearchBar& field = header->searchBar();
    tap(field);
    field.insertText("a");
    EXPECT_EQ(events->take(), (List{"began ", "changed a"}));
    // Return ends editing before it submits, and both calls carry the term.
    field.pressReturn();
    EXPECT_EQ(events->take(), (List{"ended a", "submitted a"}));
    EXPECT_EQ(header->state(), SearchHeaderState::submitted);

    tap(field);
    // Cancelling with "a" still in the field just ends editing; "cancelled" is not reported.
    // Further down the field has been emptied first, and then it is.
    header->cancelButtonClicked();
    EXPECT_EQ(events->take(), List{"ended a"});
    tap(field);
    // Setting a term during editing acts like Return: editing ends, then the new term is
    // submitted.
    header->setSearchTerm("b");
    EXPECT_EQ(events->take(), (List{"ended b", "submitted b"}));
    tap(field);
    field.deleteBackward();
    header->cancelButtonClicked();
    EXPECT_EQ(events->take(), (List{"changed ", "ended ", "cancelled"}));
    EXPECT_EQ(header->state(), SearchHeaderState::inactive);
}

TEST_F(SearchHeaderTest, HidesTheTitleDuringASearch) {
    show(375);
    // Height taken by the source control. The header is 172 + 28 = 200 points high at rest and 92
    // + 28 = 120 during a search, and hiding the control leaves 92.
    double sources = 28;
    EXPECT_EQ(header->bounds().height, 172 + sources);
    double restingY = header->searchBar().frame().y;
    tap(header->searchBar());
    layOut();
    EXPECT_EQ(header->bounds().height, 92 + sources);
    EXPECT_LT(header->searchBar().frame().y, restingY);
    EXPECT_EQ(header->actionButton().alpha(), 1);
    // Reads the header at the time of the call, so it also serves for the wider one shown at the
    // end.
    auto gap = [&] { return header->actionButton().frame().x - header->searchBar().frame().maxX(); };
    EXPECT_EQ(gap(), SearchHeaderView::horizontalSpacing);

    header->setSearchTerm("a");
    layOut();
    EXPECT_EQ(header->actionButton().alpha(), 0);
    header->setSegmentedControlHidden(true);
    layOut();
    EXPECT_EQ(header->bounds().height, 92);

    show(700);
    tap(header->searchBar());
    layOut();
    EXPECT_EQ(gap(), SearchHeaderView::horizontalSpacing) << "in a wider window";
}

TEST_F(SearchHeaderTest, ButtonSaysDoneOnTablets) {
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    show(768);
    header->setSearchTerm("a");
    layOut();
    EXPECT_EQ(header->actionButton().title(), "Done");
    EXPECT_EQ(header->searchBar().frame().width, SearchHeaderView::maxSearchBarWidth);
    EXPECT_EQ(header->searchBar().frame().midX(), 384);
    EXPECT_LE(header->segmentedControl().frame().maxX(), header->bounds().width);
    // Drops what setSearchTerm() caused, leaving just the calls of the button.
    events->take();
    tap(header->actionButton());
    EXPECT_EQ(events->take(), List{"cancelled"});
    EXPECT_EQ(header->searchBar().text(), "");
}

TEST_F(SearchHeaderTest, IconsAreMirroredInRightToLeftLayout) {
    // Has to come before show(), so that the header is created in this direction.
    ui::Device::current().setLayoutDirection(ui::LayoutDirection::rightToLeft);
    show(375);
    SearchBar& field = header->searchBar();
    // Gives the distances of an icon, the first subview of its holder, from the left and right
    // edges of the field.
    auto distances = [&](const ui::View& holder) {
        const ui::View& view = *holder.subviews().front();
        ui::Rect frame = ui::convertRect(view.bounds(), &view, &field);
        return std::pair(frame.x, field.bounds().width - frame.maxX());
    };
    // The left view now sits at the right edge, so its padding is the second distance; for the
    // right view it is the first.
    EXPECT_EQ(distances(*field.leftView()).second, SearchBar::accessoryViewPadding);
    EXPECT_EQ(distances(*field.rightView()).first, SearchBar::accessoryViewPadding);
}

}  // namespace
}  // namespace quellan
