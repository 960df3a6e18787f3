#include "host/screens/Visit.h"
#include "platform/lists/ScrollView.h"

namespace host {

using namespace ui;

namespace {

SampleScreen article(const std::string& name, std::vector<SampleScreen::Step> steps = {}) {
    return visit("article-" + name, {.address = "article/" + name}, std::move(steps));
}

}  // namespace

// Editorial cards, and the articles that they open.
std::vector<SampleScreen> todayScreens() {
    return {
        inAllWays(article("recording-the-dark", {scrolledTo("scrolled", 0.2), scrolledTo("end", 1)})),
        article("wardrobe-studio"),
    };
}

}  // namespace host
