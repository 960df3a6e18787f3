/*
 * Checks small cells and footers one at a time: the size they ask for, where their parts go, and
 * which taps and typed characters reach their handlers. Most cells go through show, which sets the
 * frame, adds the cell to the window and settles, so that frames can be read and taps can hit. Two
 * tests also reuse a cell and expect the old handler to stay silent.
 */
#include "platform/controllers/CollectionViewController.h"
#include "platform/controls/PageControl.h"
#include "platform/input/GestureRecognizer.h"
#include "platform/text/TextField.h"
#include "quellan/theme/DynamicTypeLabel.h"
#include "quellan/views/DetailCollectionViewCell.h"
#include "quellan/views/PageControlView.h"
#include "quellan/views/SectionFooterCollectionViewCell.h"
#include "quellan/views/TableViewFooterContainerView.h"
#include "quellan/views/TextInputCollectionViewCell.h"
#include "tests/support/PageTraits.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::Rect;
using ui::Size;
using enum ui::ContentSizeCategory;

class CellsTest : public ui::WindowTest {
protected:
    void show(const Ref<ui::View>& cell, const Rect& frame) {
        cell->setFrame(frame);
        window->addSubview(cell);
        settle();
    }
};

TEST_F(CellsTest, FooterIsAsHighAsItsText) {
    std::string text = "Your shows, stations and places in episodes are the same on all your devices.";
    for (auto textSize : {extraSmall, large, extraExtraExtraLarge}) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        ui::EdgeInsets margins{4, 20, 6, 20};
        // The height of 0 does not limit the result; the text may wrap to as many lines as it
        // needs.
        Size size = SectionFooterCollectionViewCell::size({375, 0}, margins, text, *pageTraits());
        auto cell = make<SectionFooterCollectionViewCell>();
        cell->setLayoutMargins(margins);
        cell->setText(text);
        show(cell, {{}, size});
        ui::Label& label = cell->textLabel();
        EXPECT_GT(label.frame().height, label.font().lineHeight());
        double baseline = label.frame().maxY() - label.lastBaselineFromBottom();
        // The last baseline lies about 3 above the bottom margin. In a cell 60 high that margin
        // begins at 54, and the baseline may be from 50 to 52.
        EXPECT_NEAR(size.height - margins.bottom - baseline, 3, 1.01) << int(textSize);
    }
}

TEST_F(CellsTest, ARowWithAnotherGestureCanBeTapped) {
    auto cell = make<DetailCollectionViewCell>();
    int taps = 0;
    cell->addGestureRecognizer(make<ui::LongPressGestureRecognizer>());
    // Setting the handler again must replace the first, or one tap would count twice.
    for (int turn = 0; turn < 2; ++turn) cell->setSelectionHandler([&] { ++taps; });
    show(cell, {0, 0, 375, 44});
    tap(*cell);
    EXPECT_EQ(taps, 1);
}

TEST_F(CellsTest, OnlyALinkInAFooterCanBeTapped) {
    auto cell = make<SectionFooterCollectionViewCell>();
    int taps = 0;
    cell->setText("Forgot your password?");
    cell->setButtonAction([&] { ++taps; });
    show(cell, {0, 0, 375, 40});
    tap(cell->textLabel());
    cell->setType(SectionFooterType::link);
    tap(cell->textLabel());
    EXPECT_EQ(taps, 1);
    // Reuse ends the tapping, be it through the type or the action; the test does not tell which.
    cell->prepareForReuse();
    cell->setText("Help");
    settle();
    tap(cell->textLabel());
    EXPECT_EQ(taps, 1);
}

TEST_F(CellsTest, TextFieldFillsTheRowBesideItsCaption) {
    auto cell = make<TextInputCollectionViewCell>();
    cell->setLayoutMargins({0, 20, 0, 20});
    cell->setLabelText("Name");
    cell->setShowsBottomDivider(true);
    show(cell, {{}, TextInputCollectionViewCell::size(375, false, true, *pageTraits())});
    EXPECT_EQ(cell->frame().height, 48.5);
    const ui::View &label = cell->textLabel(), &field = cell->textInputField();
    EXPECT_EQ(field.frame().x, label.frame().maxX() + 20);
    EXPECT_EQ(field.frame().maxX(), 355);

    cell->setMinTextLabelWidth(120);
    settle();
    // The left margin, the least caption width and the gap: 20 + 120 + 20.
    EXPECT_EQ(field.frame().x, 160);

    double widest = label.frame().width;
    cell->setLabelText("A caption much wider than the least width");
    settle();
    EXPECT_GT(label.frame().width, widest);
    cell->setLabelText("A caption that is wider than the row and leaves no room at all for the field");
    settle();
    // The caption stops at the right margin, 375 - 20, and the field shrinks to 0 instead of
    // getting a negative width.
    EXPECT_LE(label.frame().maxX(), 355);
    EXPECT_EQ(field.frame().width, 0);
}

TEST_F(CellsTest, TextFieldReportsTypedText) {
    auto cell = make<TextInputCollectionViewCell>();
    std::vector<std::string> texts;
    cell->setTextChangedCallback([&](const std::string& text) { texts.push_back(text); });
    show(cell, {0, 0, 375, 48});
    // A value set from code is not reported. Typing reports the whole text, ab, not the single
    // character.
    cell->setTextInputValue("a");
    tap(cell->textInputField());
    cell->textInputField().insertText("b");
    EXPECT_EQ(texts, std::vector<std::string>{"ab"});
    cell->prepareForReuse();
    EXPECT_EQ(cell->textInputValue(), "");
    cell->textInputField().insertText("c");
    EXPECT_EQ(texts.size(), 1U);
}

TEST_F(CellsTest, DotsFollowTheScreenshotsAndReportTaps) {
    auto dots = make<PageControlView>(5);
    std::vector<int> chosen;
    dots->setValueChangedHandler([&](int page) { chosen.push_back(page); });
    show(dots, {0, 0, 375, 40});
    dots->focusedScreenshotDidChange(2);
    EXPECT_EQ(dots->pageControl().currentPage(), 2);
    // Right of the middle at 187.5, so it asks for the next page, 3. The change to page 2 from
    // outside did not call the handler.
    tap(ui::Point{300, 20});
    EXPECT_EQ(chosen, std::vector{3});
}

TEST_F(CellsTest, PageInAFooterLeavesScrollingToTheTable) {
    auto footer = make<TableViewFooterContainerView>();
    footer->setFrame({0, 0, 375, 200});
    auto page = make<ui::CollectionViewController>(make<ui::FlowLayout>());
    footer->addContent(*page);
    EXPECT_TRUE(footer->hasContent());
    EXPECT_EQ(page->view().superview(), footer.get());
    EXPECT_EQ(page->view().frame(), footer->bounds());
    // A collection view that scrolled inside the footer would compete with the table around it.
    EXPECT_FALSE(page->collectionView().isScrollEnabled());
}

}  // namespace
}  // namespace quellan
