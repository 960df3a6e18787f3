#pragma once

#include <array>
#include <functional>
#include <limits>
#include <string_view>
#include <vector>

#include "platform/base/Error.h"
#include "platform/base/Url.h"

namespace ui {

struct MediaFacts;

// A video or sound at a URL. Finds out whether it can be played, and its duration.
class UrlAsset : public Object {
public:
    enum class KeyStatus { unknown = 0, loading, loaded, failed };

    static constexpr std::string_view durationKey = "duration";
    static constexpr std::string_view playableKey = "playable";

    explicit UrlAsset(Url url);
    ~UrlAsset() override;

    const Url& url() const { return url_; }

    // Loads both keys. Calls the completion asynchronously, unless the asset is released before.
    void load(std::function<void()> completion);
    KeyStatus status(std::string_view key) const;
    Ref<Error> error(std::string_view key) const;  // null unless the key has failed

    bool isPlayable() const { return isPlayable_; }
    double duration() const { return duration_; }  // in seconds; NaN while unknown

private:
    struct Key {
        std::string_view name;
        KeyStatus status = KeyStatus::unknown;
        Ref<Error> error;
    };

    const Key* find(std::string_view key) const;
    void didLoad(const MediaFacts& facts);
    void callCompletions();

    const Url url_;
    std::array<Key, 2> keys_{{{durationKey}, {playableKey}}};
    bool isPlayable_ = false;
    double duration_ = std::numeric_limits<double>::quiet_NaN();
    std::vector<std::function<void()>> completions_;  // of unfinished calls of load()
};

}  // namespace ui
