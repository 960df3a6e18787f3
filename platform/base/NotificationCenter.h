#pragma once

#include <any>
#include <functional>
#include <map>
#include <optional>
#include <string>

#include "platform/base/Object.h"
#include "platform/base/Observable.h"

namespace ui {

struct Notification {
    std::string name;
    Ref<Object> sender;  // may be null
    std::map<std::string, std::any> info;

    // nullopt if the key is missing or its value has another type.
    template <class T>
    std::optional<T> value(const std::string& key) const {
        auto found = info.find(key);
        const T* value = found == info.end() ? nullptr : std::any_cast<T>(&found->second);
        return value ? std::optional<T>(*value) : std::nullopt;
    }
};

// Calls observers on the main thread, in order of registration, before post() returns. Notifications from workers are
// delivered asynchronously. observeFrom() does not retain the sender.
class NotificationCenter {
public:
    using Handler = std::function<void(const Notification&)>;

    static NotificationCenter& main();
    static NotificationCenter& system();  // for notifications of the device

    [[nodiscard]] Subscription observe(const std::string& name, Handler handler);
    [[nodiscard]] Subscription observeFrom(const Ref<Object>& sender, const std::string& name, Handler handler);

    void post(const std::string& name, Ref<Object> sender = nullptr, std::map<std::string, std::any> info = {});

private:
    NotificationCenter() = default;

    std::map<std::string, HandlerList<const Notification&>> handlers_;
};

}  // namespace ui
