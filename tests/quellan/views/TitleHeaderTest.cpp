#include "platform/text/TextMeasure.h"
#include "quellan/views/HeaderButton.h"
#include "quellan/views/TitleHeaderTableView.h"
#include "quellan/views/TitleHeaderTableViewCell.h"
#include "quellan/views/TitleHeaderView.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using enum ui::ContentSizeCategory;
using Style = TitleHeaderView::Style;

struct TitleHeaderTest : ui::WindowTest {
    void show(const Ref<ui::View>& view, const ui::Rect& frame) {
        window->addSubview(view);
        view->setFrame(frame);
        settle();
    }

    Ref<TitleHeaderView> header = make<TitleHeaderView>();
    int taps = 0;
};

TEST_F(TitleHeaderTest, HeightWithoutTextIsThatOfTheStyle) {
    auto large = ui::TraitCollection::of(ui::ContentSizeCategory::large);
    const std::pair<const Style&, double> cases[] = {{Style::page, 54},
                                                     {Style::pageWithDetail, 99},
                                                     {Style::section, 48},
                                                     {Style::sectionWithSeparator, 48},
                                                     {Style::purchasesSection, 58}};
    for (const auto& [style, height] : cases) {
        EXPECT_EQ(style.height(3, 4, large), height + 7);
        EXPECT_EQ(TitleHeaderView::height(50, {3, 0, 4, 0}, 300, "", 2, style, large), height + 7);
        EXPECT_EQ(TitleHeaderView::height(50, {3, 0, 4, 0}, 0, "Title", 2, style, large), height + 7);
    }
}

// Lists measure the height before a header exists. The header's content must fit exactly.
TEST_F(TitleHeaderTest, ContentFitsTheMeasuredHeight) {
    const ui::EdgeInsets margins{0, 20, 0, 20};
    auto button = make<HeaderButton>();
    button->setTitle("See All");
    header->titleLabel().setNumberOfLines(2);
    header->setLayoutMargins(margins);
    header->setAccessoryView(button);
    window->addSubview(header);
    for (auto category : {extraSmall, ui::ContentSizeCategory::large, extraExtraExtraLarge}) {
        ui::ContentSizePreference::shared().setCategory(category);
        for (const Style& style : {Style::page, Style::pageWithDetail, Style::section, Style::purchasesSection}) {
            for (std::string title : {"New", "Stories from the Places Where the Last Night Trains Still Run"}) {
                header->setStyle(style);
                header->titleLabel().setText(title);
                if (header->detailLabel()) header->detailLabel()->setText("Monday");
                double accessoryWidth = HeaderButton::itemSize("See All", nullptr, {375, 667}).width;
                double height =
                    TitleHeaderView::height(accessoryWidth, margins, 375, title, 2, style, header->traitCollection());
                header->setFrame({0, 0, 375, height});
                settle();

                DynamicTypeLabel& label = header->titleLabel();
                double below = style.titleConfiguration.bottomSpace.value(header->traitCollection());
                EXPECT_NEAR(label.lastBaselineMaxY() + below, height + 0.5, 1e-9) << title;
                EXPECT_EQ(label.frame().height > 1.5 * label.font().lineHeight(), title != "New");
                EXPECT_NEAR(button->lastBaselineMaxY(), label.frame().y + label.firstBaselineFromTop(), 1e-9);
                EXPECT_EQ(button->frame().maxX(), 355);
                EXPECT_EQ(label.frame().maxX() + TitleHeaderView::accessoryMargin, button->frame().x);
                EXPECT_EQ(header->sizeThatFits({375, 0}).height, height);
            }
        }
    }
}

TEST_F(TitleHeaderTest, StyleDecidesOnDetailAndSeparator) {
    EXPECT_TRUE(header->hasSeparator());
    EXPECT_EQ(header->accessibilityLabel(), "");
    header->setStyle(Style::pageWithDetail);
    header->detailLabel()->setText("Monday");
    EXPECT_FALSE(header->hasSeparator());
    EXPECT_EQ(header->accessibilityLabel(), "Monday");
    header->titleLabel().setText("Today");
    EXPECT_EQ(header->accessibilityLabel(), "Today,Monday");
    header->setStyle(Style::section);
    EXPECT_FALSE(header->detailLabel());
    EXPECT_EQ(header->accessibilityLabel(), "Today");
}

TEST_F(TitleHeaderTest, AnAccessoryPerformsItsActionUntilItIsRemoved) {
    auto button = make<HeaderButton>();
    button->setTitle("See All");
    header->titleLabel().setText("New");
    header->setAccessoryView(button);
    header->setAccessoryAction([this] { ++taps; });
    show(header, {0, 0, 375, 48});
    tap(*button);
    EXPECT_EQ(taps, 1);

    header->prepareForReuse();
    EXPECT_FALSE(button->superview());
    show(button, {0, 100, 80, 40});
    tap(*button);
    EXPECT_EQ(taps, 1);

    // If another view has adopted the accessory, the header does not remove it.
    header->setAccessoryView(button);
    window->addSubview(button);
    header->setAccessoryView({});
    EXPECT_EQ(button->superview(), window.get());
}

// The accessory's text comes from the store, and can have any length.
TEST_F(TitleHeaderTest, ALongAccessoryLeavesSpaceForTheTitle) {
    auto button = make<HeaderButton>();
    button->setTitle(std::string(100, 'W'));
    header->setAccessoryView(button);
    header->titleLabel().setNumberOfLines(2);
    for (std::string title : {"New", "Stories from the Places Where the Last Night Trains Still Run"}) {
        header->titleLabel().setText(title);
        double height = TitleHeaderView::height(5000, {}, 375, title, 2, header->style(), window->traitCollection());
        show(header, {0, 0, 375, height});
        const DynamicTypeLabel& label = header->titleLabel();
        double shortTitle = ui::lineSize("New", label.font()).width;
        EXPECT_NEAR(button->frame().width, title == "New" ? 375 - 16 - shortTitle : 375 / 2.0, 1e-9);
        EXPECT_NEAR(label.frame().maxX() + 16, button->frame().x, 1e-9);
        EXPECT_NEAR(header->titleLabel().lastBaselineMaxY() + 16, height + 0.5, 1e-9);
    }
}

TEST_F(TitleHeaderTest, AccessoriesAreAtTheTrailingEdge) {
    ui::Device::current().setLayoutDirection(ui::LayoutDirection::rightToLeft);
    header->titleLabel().setText("Today");
    header->setLayoutMargins({0, 20, 0, 20});
    header->setAccessoryView(AccessoryType{AccessoryType::Symbol::searchButton}.makeAccessoryView());
    show(header, {0, 0, 375, 48});
    EXPECT_EQ(header->accessoryView()->frame().x, 20);
    EXPECT_EQ(header->titleLabel().frame().x, 20 + 36 + 16);
    EXPECT_EQ(header->titleLabel().frame().maxX(), 355);

    auto tableHeader = make<TitleHeaderTableView>();
    tableHeader->titleTextLabel().setText("Unplayed");
    tableHeader->addAccessory({AccessoryType::Symbol::searchButton});
    tableHeader->addAccessory({AccessoryType::Symbol::accountButton});
    show(tableHeader, {0, 0, 375, 48});
    EXPECT_EQ(tableHeader->accessoryViews()[0]->frame().x, 0);
    EXPECT_EQ(tableHeader->accessoryViews()[1]->frame().x, 36 + 16);
    EXPECT_EQ(tableHeader->titleTextLabel().frame().x, 2 * (36 + 16));
    EXPECT_EQ(tableHeader->titleTextLabel().frame().maxX(), 375);
}

TEST_F(TitleHeaderTest, TheButtonIsMeasuredInTheCurrentTextSize) {
    for (auto category : {ui::ContentSizeCategory::large, extraExtraExtraLarge, extraSmall}) {
        ui::ContentSizePreference::shared().setCategory(category);
        auto button = make<HeaderButton>();
        button->setTitle("See All");
        EXPECT_EQ(HeaderButton::itemSize("See All", nullptr, {375, 667}), button->sizeThatFits({}));
    }
    EXPECT_EQ(HeaderButton::itemSize({}, nullptr, {}), make<HeaderButton>()->sizeThatFits({}));
}

TEST_F(TitleHeaderTest, TablesShowOneLineUnderAHairline) {
    auto check = [&](auto view) {
        view->setLayoutMargins({16, 16, 16, 16});
        view->setSeparatorInset({0, 20, 0, 5});
        view->titleTextLabel().setText("Stories from the Places Where the Last Night Trains Still Run");
        EXPECT_EQ(view->sizeThatFits({}), ui::Size(375, 80));
        show(view, {0, 0, 300, 80});
        EXPECT_EQ(view->separatorView().frame(), ui::Rect(20, 0, 275, 0.5));
        EXPECT_EQ(view->titleTextLabel().frame().x, 16);
        EXPECT_EQ(view->titleTextLabel().frame().width, 268);
        EXPECT_EQ(view->titleTextLabel().lastBaselineMaxY(), 48.5);
    };
    check(make<TitleHeaderTableView>());
    check(make<TitleHeaderTableViewCell>());
}

TEST_F(TitleHeaderTest, TableAccessoriesAreBesideTheTitle) {
    auto view = make<TitleHeaderTableView>();
    view->titleTextLabel().setText("Unplayed");
    view->addAccessory({AccessoryType::Symbol::chevron});
    view->addAccessory({AccessoryType::Button{"Edit"}}, [this] { ++taps; });
    show(view, {0, 0, 375, 48});
    auto accessories = view->accessoryViews();
    ASSERT_EQ(accessories.size(), 2);
    EXPECT_EQ(accessories[0]->frame().maxX(), 375);
    EXPECT_EQ(accessories[1]->frame().maxX() + 16, accessories[0]->frame().x);
    EXPECT_EQ(accessories[1]->lastBaselineMaxY(), view->titleTextLabel().lastBaselineMaxY());
    EXPECT_EQ(view->titleTextLabel().frame().maxX() + 16, accessories[1]->frame().x);
    tap(*accessories[1]);
    EXPECT_EQ(taps, 1);

    view->setAccessoryViewsHidden(true);
    settle();
    EXPECT_EQ(view->titleTextLabel().frame().width, 375);
    view->prepareForReuse();
    EXPECT_TRUE(view->accessoryViews().empty());
    EXPECT_FALSE(accessories[1]->superview());
}

}  // namespace
}  // namespace quellan
