#pragma once

#include <functional>
#include <limits>
#include <string_view>

#include "platform/base/Error.h"
#include "platform/base/Url.h"

namespace ui {

// A video or sound at an address: whether it can be played, and how long it is.
class UrlAsset : public Object {
public:
    enum class KeyStatus { unknown = 0, loading, loaded, failed };

    static constexpr std::string_view durationKey = "duration";
    static constexpr std::string_view playableKey = "playable";

    explicit UrlAsset(Url url);
    ~UrlAsset() override;

    const Url& url() const { return url_; }

    // Finds out both keys. The completion comes in a later turn, and not at all once the asset is gone.
    void load(std::function<void()> completion);
    KeyStatus status(std::string_view key) const;
    Ref<Error> error(std::string_view key) const;  // why it failed

    bool isPlayable() const;
    double duration() const;  // seconds; not a number while unknown

private:
    const Url url_;
};

}  // namespace ui
