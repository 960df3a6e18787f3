/*
 * Loads the facts about a URL once and tells everyone who asked. load() queues each completion and
 * starts a request only if there was none, answered by MediaCatalogue or by Stream::examine() on a
 * worker. didLoad() then sets the keys on the main queue and runs the completions.
 */
#include "platform/media/UrlAsset.h"

#include <algorithm>
#include <utility>

#include "platform/base/MainQueue.h"
#include "platform/media/MediaCatalogue.h"
#include "platform/media/Stream.h"

namespace ui {

UrlAsset::UrlAsset(Url url) : url_(std::move(url)) {}

UrlAsset::~UrlAsset() = default;

void UrlAsset::load(std::function<void()> completion) {
    completions_.push_back(std::move(completion));
    // The first key speaks for all, as they leave unknown and loading together.
    KeyStatus status = keys_.front().status;
    if (status == KeyStatus::loading) return;
    if (status != KeyStatus::unknown) {
        // The answer is known, but the completion still runs later, not inside load().
        return MainQueue::post([self = Weak<UrlAsset>(this)] {
            if (auto asset = self.lock()) asset->callCompletions();
        });
    }
    for (Key& key : keys_) key.status = KeyStatus::loading;
    auto answer = [self = Weak<UrlAsset>(this)](const MediaFacts& facts) {
        if (auto asset = self.lock()) asset->didLoad(facts);
    };
    if (auto facts = MediaCatalogue::shared().facts(url_)) {
        MainQueue::after(facts->loadTime, [=] { answer(*facts); });
    } else {
        WorkerQueue::global()->async(
            [=, url = url_] { MainQueue::post([=, facts = Stream::examine(url)] { answer(facts); }); });
    }
}

UrlAsset::KeyStatus UrlAsset::status(std::string_view key) const {
    const Key* found = find(key);
    return found ? found->status : KeyStatus::unknown;
}

Ref<Error> UrlAsset::error(std::string_view key) const {
    const Key* found = find(key);
    return found ? found->error : Ref<Error>();
}

const UrlAsset::Key* UrlAsset::find(std::string_view key) const {
    auto found = std::ranges::find(keys_, key, &Key::name);
    return found == keys_.end() ? nullptr : &*found;
}

void UrlAsset::didLoad(const MediaFacts& facts) {
    for (Key& key : keys_) {
        bool hasFailed = facts.failedKeys.contains(std::string(key.name));
        key.status = hasFailed ? KeyStatus::failed : KeyStatus::loaded;
        if (hasFailed) key.error = make<Error>("The " + std::string(key.name) + " key of " + url_.text() + " failed");
    }
    // A key can load with a negative answer: then its status is loaded, but isPlayable_ is false.
    isPlayable_ = facts.isPlayable && status(playableKey) == KeyStatus::loaded;
    if (facts.duration && status(durationKey) == KeyStatus::loaded) duration_ = *facts.duration;
    callCompletions();
}

void UrlAsset::callCompletions() {
    // Keeps the asset alive if a completion releases the last other reference.
    Ref<UrlAsset> self = this;
    // Empties the list first, so that a completion that calls load() doesn't change the list being
    // iterated.
    for (const auto& completion : std::exchange(completions_, {})) completion();
}

}  // namespace ui
