/*
 * Builds accessory views from their types, places them on a page and checks their layout, the page
 * a tap asks for and the picture on the account button. The page's runner keeps the performed
 * actions, and the tests read the last one. The device idiom, the text size and the profile
 * picture are shared, so a test that sets them affects the views it makes later.
 */
#include "quellan/views/AccessoryType.h"

#include "kit/actions/FlowAction.h"
#include "quellan/theme/Theme.h"
#include "quellan/views/AccountButton.h"
#include "quellan/views/SearchButton.h"
#include "tests/support/ActionPage.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using Symbol = AccessoryType::Symbol;

struct AccessoryTypeTest : ui::WindowTest {
    AccessoryTypeTest() { window->setRootViewController(page); }
    // The picture store outlives a test; without this a later account button could show an old
    // picture.
    ~AccessoryTypeTest() override { VLKProfilePictureStore::setPicture({}); }

    // Adds a new view at {100, 100} on every call and leaves earlier ones in place. The view's own
    // sizeThatFits gives the size.
    Ref<ui::View> show(const AccessoryType& type) {
        auto view = type.makeAccessoryView();
        view->setFrame({{100, 100}, view->sizeThatFits({200, 200})});
        page->view().addSubview(view);
        settle();
        return view;
    }

    const Ref<ActionPage> page = make<ActionPage>();
};

TEST_F(AccessoryTypeTest, TextPrecedesItsIndicator) {
    auto view = show({AccessoryType::TextDisclosure{"24"}});
    auto parts = view->subviews();
    ASSERT_EQ(parts.size(), 2);
    EXPECT_EQ(parts[0]->frame().x, 0);
    EXPECT_EQ(parts[0]->frame().maxX() + 4, parts[1]->frame().x);
    EXPECT_EQ(parts[1]->frame().maxX(), view->bounds().width);
    EXPECT_EQ(parts[0]->frame().midY(), parts[1]->frame().midY());

    view->setFrame({100, 100, 25, 20});  // too narrow: the text is truncated
    settle();
    EXPECT_EQ(parts[0]->frame().x, 0);
    EXPECT_EQ(parts[1]->frame().maxX(), 25);
}

TEST_F(AccessoryTypeTest, WidthIsThatOfTheView) {
    for (auto textSize : {ui::ContentSizeCategory::small, ui::ContentSizeCategory::extraExtraExtraLarge}) {
        ui::ContentSizePreference::shared().setCategory(textSize);
        for (const AccessoryType& type : std::initializer_list<AccessoryType>{{AccessoryType::SeeAll{"See All"}},
                                                                              {AccessoryType::Button{"Edit"}},
                                                                              {AccessoryType::Text{"24"}},
                                                                              {AccessoryType::TextDisclosure{"24"}},
                                                                              {Symbol::accountButton},
                                                                              {Symbol::chevron}}) {
            EXPECT_EQ(type.width(), show(type)->frame().width) << type.identifier();
            // Two zero widths would pass the comparison above.
            EXPECT_GT(type.width(), 0) << type.identifier();
        }
    }
}

TEST_F(AccessoryTypeTest, AccountAndSearchOpenTheirPages) {
    auto tapped = [&](Symbol symbol) {
        // Follows the view if layout moved it: at an origin of {98, 100} the tap goes to {93, 95},
        // again 5 points outside its corner.
        tap(ui::Point{95, 95} + (show({symbol})->frame().origin() - ui::Point{100, 100}));  // outside of the icon
        return page->runner->performed.empty() ? nullptr : ui::as<FlowAction>(page->runner->performed.back());
    };
    auto account = tapped(Symbol::accountButton);
    ASSERT_TRUE(account);
    EXPECT_EQ(account->page, FlowPage::account);
    EXPECT_EQ(account->presentationContext, FlowPresentationContext::presentPageSheet);
    ui::Device::current().setIdiom(ui::InterfaceIdiom::tablet);
    EXPECT_EQ(tapped(Symbol::accountButton)->presentationContext, FlowPresentationContext::presentFormSheet);
    EXPECT_EQ(tapped(Symbol::searchButton)->page, FlowPage::search);
    // The lambda above reads the runner, so from here on only a plain tap will do.
    page->runner = nullptr;
    tap({95, 95});  // no-op without an action runner
}

TEST_F(AccessoryTypeTest, AccountButtonShowsWhoIsSignedIn) {
    auto button = ui::as<AccountButton>(show({Symbol::accountButton}));
    auto glyph = button->backgroundImage();
    EXPECT_EQ(button->tintColor(), Theme::linkTintColor);
    auto picture = make<ui::Image>(make<ui::Bitmap>(100, 50));
    VLKProfilePictureStore::setPicture(picture);
    EXPECT_EQ(button->backgroundImage(), picture);
    VLKProfilePictureStore::setPicture({});
    // Compares the content, as the button may hold a new image of the same glyph.
    EXPECT_TRUE(button->backgroundImage()->sameAs(*glyph));
}

}  // namespace
}  // namespace quellan
