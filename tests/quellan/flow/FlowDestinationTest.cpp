/*
 * Checks how an action, together with the sender that serves as its sidepack, is turned into a
 * destination, and how that destination wants to be presented. Destination::from() yields an empty
 * result and logs a reason if required data is missing; otherwise its value holds one alternative
 * of a variant, which the tests take out with std::get. The last test builds destinations directly
 * and varies only the current device.
 */
#include "quellan/flow/FlowDestination.h"

#include <gtest/gtest.h>

#include "kit/models/Artwork.h"
#include "kit/models/Page.h"
#include "kit/models/TodayCard.h"
#include "platform/views/Device.h"

namespace quellan {
namespace {

using Destination = FlowDestination;

template <class Kind = FlowAction>
Ref<Kind> action(FlowPage page, const std::string& url = "") {
    return make<Kind>(page, ui::Url::parse(url));
}

TEST(FlowDestination, DataThatAnActionLacksIsLogged) {
    struct Case {
        Ref<FlowAction> action;
        std::string reason;
    };
    // The station appears twice because its data is checked in order: without a URL that is
    // reported, and with one the missing sidepack is.
    for (const Case& each : std::vector<Case>{
             {action(FlowPage::product), "Missing URL for product"},
             {action(FlowPage::podcastEpisodes), "Missing podcast uuid"},
             {action(FlowPage::podcast, "library:/podcast"), "Missing sidepacked data"},
             {action(FlowPage::station), "Missing URL for station"},
             {action(FlowPage::station, "library:/station"), "Missing Sidepacked data for station"},
             {action(FlowPage::createStation), "Missing title for createStation"},
             {action(FlowPage::gallery), "Missing artwork for gallery"},
             {action(FlowPage::stationEpisodeDetails),
              "Station Show episode details requires StationEpisodeDetailsFlowAction"},
             {action(FlowPage::stationShowEpisodes, "library:/show"),
              "Station Show episodes requires StationShowEpisodesFlowAction"},
         }) {
        // A new capture for each case, so that the count of one below covers this action alone.
        ui::OutputCapture output;
        EXPECT_FALSE(Destination::from(*each.action));
        // Ends the test if nothing was logged, as the next line reads the first entry.
        ASSERT_EQ(output.logged().size(), 1u) << each.reason;
        EXPECT_NE(output.logged()[0].find(each.reason), std::string::npos) << output.logged()[0];
    }
}

TEST(FlowDestination, PageDataOfTheActionReplacesTheSidepackAndBothAreOptional) {
    auto own = make<Page>(), sidepack = make<Page>();
    auto pageOf = [](const Ref<FlowAction>& action, const Sender& sender) {
        return std::get<Destination::Page>(Destination::from(*action, sender)->value).page;
    };
    auto toPage = action(FlowPage::page);
    EXPECT_EQ(pageOf(toPage, nullptr), nullptr);
    // A sender of another type counts as no page; the destination itself is still made.
    EXPECT_EQ(pageOf(toPage, make<Artwork>()), nullptr);
    EXPECT_EQ(pageOf(toPage, sidepack), sidepack);
    toPage->setPageData(own);
    EXPECT_EQ(pageOf(toPage, sidepack), own);

    // The sidepack of an article is the card from which it was opened.
    auto card = make<TodayCard>();
    auto article = Destination::from(*action(FlowPage::article), card);
    // The article page is created around the card.
    EXPECT_EQ(std::get<Destination::Article>(article->value).page->card, card);
    article = Destination::from(*action(FlowPage::article), make<ArticlePage>());
    EXPECT_FALSE(std::get<Destination::Article>(article->value).page);
}

TEST(FlowDestination, AccountPagesPreferTheSheetStyleOfTheDevice) {
    auto preferred = [](Destination destination) { return destination.preferredPresentationContext(); };
    for (auto [idiom, context] : {std::pair(ui::InterfaceIdiom::tablet, FlowPresentationContext::presentFormSheet),
                                  {ui::InterfaceIdiom::phone, FlowPresentationContext::presentPageSheet}}) {
        // The idiom belongs to the shared device, so it is set before the destinations are made
        // and asked.
        ui::Device::current().setIdiom(idiom);
        EXPECT_EQ(preferred({Destination::Place::account}), context);
        EXPECT_EQ(preferred({Destination::Finance()}), context);
        // Library and debug keep their contexts on both devices.
        EXPECT_EQ(preferred({Destination::Place::library}), FlowPresentationContext::push);
        EXPECT_EQ(preferred({Destination::Place::debug}), FlowPresentationContext::presentModal);
    }
}

}  // namespace
}  // namespace quellan
