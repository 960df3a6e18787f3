#include "host/screens/SampleScreen.h"
#include "host/services/SampleStore.h"
#include "kit/presenters/PagePresenter.h"
#include "kit/providers/StoreDataProviderFactory.h"
#include "platform/controllers/NavigationController.h"
#include "quellan/shelves/PageViewController.h"

namespace host {

using namespace ui;
using namespace quellan;

namespace {

// Pages of the store in a stack of their own, under a status bar.
class StorePages : public MeasuredPage<NavigationController> {
public:
    StorePages() {
        navigationBar().setPrefersLargeTitles(true);
        statusBar_->setHidden(false);
    }

    void open(std::string_view address) {
        presenter_ = ui::make<PagePresenter>(store_, nullptr, Catalogue::url(address));
        push(ui::make<PageViewController>(presenter_, loader_), false);
    }

    void viewWillLayoutSubviews() override {
        MeasuredPage::viewWillLayoutSubviews();
        navigationBar().setLayoutMargins(pageMarginInsets());
    }

    Connection& connection() const { return *connection_; }
    PagePresenter& presenter() const { return *presenter_; }

private:
    const Ref<Connection> connection_ = ui::make<Connection>();
    const Ref<SampleStore> store_ = ui::make<SampleStore>(connection_);
    const Ref<ArtworkLoader> loader_ = ui::make<ArtworkLoader>(ClientConfiguration{.store = store_});
    const Ref<StatusBarWindow> statusBar_ = ui::make<StatusBarWindow>();
    Ref<PagePresenter> presenter_;
};

StorePages& pages(Window& window) { return static_cast<StorePages&>(*window.rootViewController()); }

SampleScreen screen(std::string name, std::string address, const std::function<void(Connection&)>& disturb = {}) {
    auto open = [=](Window& window) {
        auto pages = ui::make<StorePages>();
        if (disturb) disturb(pages->connection());
        window.setSafeAreaInsets({StatusBarWindow::height, 0, 0, 0});
        window.setRootViewController(pages);
        pages->open(address);
    };
    return {.name = std::move(name), .open = open};
}

SampleScreen::Step scrolledBy(std::string name, double way) {
    return {std::move(name), [way](Window& window) {
                ScrollView* list = pages(window).contentScrollView();
                list->setContentOffset({0, list->offsetRange().y + way});
            }};
}

// By a finger, far enough to load the page again. That takes its time.
SampleScreen::Step pulledDown(std::string name) {
    return {std::move(name), [](Window& window) {
                constexpr double top = 300, way = 200;
                constexpr int frames = 20;
                pages(window).connection().delay = 5;
                Touch& touch = Window::touchDown({100, top});
                for (int frame = 1; frame <= frames; ++frame) {
                    MainQueue::runFor(1 / 60.0);
                    Window::touchMove(touch, {100, top + way * frame / frames});
                }
                Window::touchUp(touch, {100, top + way});
                pages(window).connection().delay = 0;
            }};
}

// While the next page is on its way.
SampleScreen::Step scrolledToFooter(std::string name) {
    return {std::move(name), [scroll = scrolledTo({}, 1).act](Window& window) {
                pages(window).connection().delay = 3;
                scroll(window);
                MainQueue::runFor(0);
                scroll(window);
            }};
}

SampleScreen::Step loadedAgain(std::string name) {
    return {std::move(name), [](Window& window) {
                pages(window).connection().failure.reset();
                pages(window).presenter().reload(true);
            }};
}

}  // namespace

std::vector<SampleScreen> pagesScreens() {
    SampleScreen withHeader = screen("page-with-header", "page/long-evenings");
    withHeader.steps = {scrolledBy("pulled-down", -80), pulledDown("refreshing"), scrolledBy("header-half-gone", 60),
                        scrolledTo("middle", 0.5),      loadedAgain("reloaded"),  scrolledToFooter("next-page-loading"),
                        scrolledTo("next-page", 1)};
    withHeader.textSizes = {ContentSizeCategory::extraSmall, ContentSizeCategory::extraExtraExtraLarge};

    SampleScreen plain = screen("page", "page/browse");
    plain.steps = {scrolledTo("middle", 0.5)};
    SampleScreen loading = screen("page-loading", "page/browse", [](Connection& connection) { connection.delay = 10; });
    loading.sizes = {SampleScreen::phone};
    SampleScreen offline = screen("page-offline", "page/browse",
                                  [](Connection& connection) { connection.failure = LoadError::Kind::offline; });
    offline.sizes = {SampleScreen::phone};
    offline.steps = {loadedAgain("after-retry")};
    return {withHeader, plain, loading, offline};
}

}  // namespace host
