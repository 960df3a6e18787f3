/*
 * Forwards store requests to a wrapped store and, when asked to, spoils the responses. Nearly
 * every promise goes through pass(), which draws a random number per request and picks one way of
 * handing the answer on, while leaveOutFrom() and thinOut() punch holes into answers that are
 * objects. The generator is seeded by the caller, so the same seed with the same course of
 * requests and answers gives the same faults.
 */
#pragma once

#include <random>

#include "kit/actions/HttpAction.h"
#include "kit/artwork/ArtworkLoaderConfig.h"
#include "kit/base/LoadError.h"
#include "kit/metrics/MetricsRecorder.h"
#include "kit/models/Badge.h"
#include "kit/models/Page.h"
#include "kit/models/PodcastProductPage.h"
#include "kit/models/ProductMedia.h"
#include "kit/models/ProductPage.h"
#include "kit/models/Screenshots.h"
#include "kit/models/Shelf.h"
#include "kit/models/Updates.h"
#include "kit/providers/StoreDataProviderProtocol.h"

namespace host {

// Passes requests to another store. Unless isReliable, random responses are late, missing, incomplete or errors.
class UnreliableStore : public ui::Object, public virtual velmora::StoreDataProviderProtocol {
public:
    template <class T>
    using Promise = velmora::Promise<T>;

    UnreliableStore(ui::Ref<velmora::StoreDataProviderProtocol> store, unsigned seed)
        : store_(std::move(store)), random_(seed) {}

    // Read when a request is made, so a change affects only later requests; those already delayed
    // or unanswered keep their fate. No random number is drawn for the choice while this is true.
    bool isReliable = true;

    void giveUpWaiting() {  // fails requests that got no response, like a timeout
        // The list is emptied before the callbacks run. If one of them leads to a new request that
        // stays unanswered, it joins the fresh list and waits for the next call, and the loop is
        // not disturbed.
        for (const auto& giveUp : std::exchange(unanswered_, {})) giveUp();
    }

    Promise<ui::Ref<velmora::Action>> resolve(ui::Url url, bool isIncomingUrl) override {
        return pass(store_->resolve(std::move(url), isIncomingUrl));
    }
    Promise<ui::Ref<velmora::Page>> page(ui::Url url) override { return pass(store_->page(std::move(url))); }
    Promise<ui::Ref<velmora::Page>> relatedPage(velmora::TolmId podcast) override {
        return pass(store_->relatedPage(std::move(podcast)));
    }
    Promise<ui::Ref<velmora::Page>> listenNowPage() override { return pass(store_->listenNowPage()); }
    Promise<ui::Ref<velmora::Shelf>> shelf(ui::Url url) override { return pass(store_->shelf(std::move(url))); }
    Promise<ui::Ref<velmora::PodcastProductPage>> podcast(ui::Url url) override {
        return pass(store_->podcast(std::move(url)));
    }
    Promise<ui::Ref<velmora::ProductPage>> product(ui::Url url) override {
        return pass(store_->product(std::move(url)));
    }
    Promise<ui::Ref<velmora::InAppPurchaseInstallPage>> inAppPurchase(ui::Url url) override {
        return pass(store_->inAppPurchase(std::move(url)));
    }
    Promise<ui::Ref<velmora::TopChartsPage>> topCharts(std::optional<ui::Url> category) override {
        return pass(store_->topCharts(std::move(category)));
    }
    Promise<velmora::TrendingSearches> trendingSearches() override { return pass(store_->trendingSearches()); }
    Promise<std::vector<std::string>> searchHints(std::string term) override {
        return pass(store_->searchHints(std::move(term)));
    }
    Promise<velmora::SearchResponse> search(velmora::SearchQuery query) override {
        return pass(store_->search(std::move(query)));
    }
    Promise<ui::Ref<velmora::Page>> searchPodcasts(std::string term) override {
        return pass(store_->searchPodcasts(std::move(term)));
    }
    Promise<ui::Ref<velmora::Updates>> updates() override { return pass(store_->updates()); }
    Promise<ui::Ref<velmora::Page>> purchases() override { return pass(store_->purchases()); }
    Promise<ui::Ref<velmora::Account>> account() override { return pass(store_->account()); }
    Promise<ui::Ref<velmora::Account>> signIn(std::string name, std::string password) override {
        return pass(store_->signIn(std::move(name), std::move(password)));
    }
    Promise<velmora::Done> signOut() override { return pass(store_->signOut()); }
    Promise<std::map<velmora::TolmId, ui::Ref<velmora::Artwork>>> icons(std::vector<velmora::TolmId> ids) override {
        return pass(store_->icons(std::move(ids)));
    }
    Promise<ui::Ref<ui::Image>> image(velmora::ArtworkLoaderConfig config) override {
        return pass(store_->image(std::move(config)));
    }
    // This and the three methods below bypass pass(), so their results are those of the wrapped
    // store even when isReliable is false.
    Promise<std::string> send(velmora::HttpRequest request) override { return store_->send(std::move(request)); }
    std::optional<velmora::StoreBag> bag() override { return store_->bag(); }
    bool isStoreReachable() override { return store_->isStoreReachable(); }
    ui::Ref<velmora::MetricsRecorder> metricsRecorder() override { return store_->metricsRecorder(); }

private:
    // Returns a new promise that is settled from the answer according to the number drawn. The
    // wrapped store has already received the request by then, so a fault changes only what the
    // caller sees. Numbers 0 to 3 take the default, so about four in ten requests pass unchanged,
    // and each fault has a chance of about one in ten.
    template <class T>
    Promise<T> pass(const Promise<T>& answer) {
        using velmora::LoadError;
        constexpr double moment = 0.5, long_ = 5;
        Promise<T> passed;
        auto fail = [passed](LoadError::Kind kind) { passed.reject(ui::make<LoadError>(kind)); };
        auto answerNow = [passed, answer, fail] {
            answer.then([passed](const T& value) { passed.resolve(value); },
                        [passed](const ui::Ref<ui::Error>& error) { passed.reject(error); });
        };
        switch (isReliable ? 0 : random_() % 10) {
            case 4:
                // The reference to this store keeps it alive until the answer arrives, because
                // leaving items out needs its random generator.
                answer.then([self = ui::Ref<UnreliableStore>(this), passed](T value) {
                    // Only answers that are references to objects can be thinned out; strings,
                    // lists and maps are passed on whole. The object is changed in place, so
                    // anyone else who holds it sees the gaps too.
                    if constexpr (ui::isRef<T>) self->leaveOutFrom(value);
                    passed.resolve(value);
                });
                break;
            case 5:
                ui::MainQueue::after(long_, answerNow);
                break;
            case 6:
                answerNow();
                // The error is aimed at the same promise as the answer. It normally comes second,
                // but it comes first if the wrapped store needs longer than this moment.
                ui::MainQueue::after(moment, [fail] { fail(LoadError::Kind::failed); });
                break;
            case 7:
                // The promise stays pending until giveUpWaiting() is called, which then reports
                // the request as offline.
                unanswered_.push_back([fail] { fail(LoadError::Kind::offline); });
                break;
            case 8:
                // A success without content: a null reference for objects, an empty value for
                // strings, lists and maps.
                passed.resolve(T());
                break;
            case 9:
                fail(LoadError::Kind::failed);
                break;
            default:
                answerNow();
        }
        return passed;
    }

    // Replaces a random item of the list by null.
    template <class Item>
    void thinOut(std::vector<ui::Ref<Item>>& list) {
        // Nested lists are thinned before an item is dropped here. The list keeps its length: with
        // three items and a draw of 7, 7 % 3 = 1 makes the second one null. The check for an empty
        // list avoids a division by zero.
        for (const auto& item : list) leaveOutFrom(item);
        if (!list.empty()) list[random_() % list.size()] = nullptr;
    }
    // Descends through the answer by type, for example from a page to its shelves, their items, a
    // lockup's screenshots and their artwork. Each list on the way gets a gap, and objects of
    // other types end the descent. The checks don't exclude each other, so an object is thinned
    // for each type it matches.
    void leaveOutFrom(const ui::Ref<ui::Object>& answer) {
        using namespace velmora;
        if (auto page = ui::as<Page>(answer)) thinOut(page->shelves);
        if (auto shelf = ui::as<Shelf>(answer)) thinOut(shelf->items);
        if (auto lockup = ui::as<Lockup>(answer)) thinOut(lockup->screenshots);
        if (auto screenshots = ui::as<Screenshots>(answer)) thinOut(screenshots->artwork);
        if (auto product = ui::as<ProductPage>(answer)) {
            thinOut(product->badges);
            thinOut(product->media);
            thinOut(product->shelves);
        }
        if (auto podcast = ui::as<PodcastProductPage>(answer)) {
            thinOut(podcast->episodes);
            thinOut(podcast->shelves);
        }
        if (auto updates = ui::as<Updates>(answer)) {
            thinOut(updates->available);
            thinOut(updates->recent);
        }
    }

    const ui::Ref<velmora::StoreDataProviderProtocol> store_;
    // Shared by pass() and thinOut(), so each thinned answer uses up further numbers and shifts
    // the faults of later requests.
    std::mt19937 random_;
    std::vector<std::function<void()>> unanswered_;
};

}  // namespace host
