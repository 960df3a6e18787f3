#include "platform/base/NotificationCenter.h"

#include "platform/base/MainQueue.h"

namespace ui {

NotificationCenter& NotificationCenter::main() {
    static auto& center = *new NotificationCenter;
    return center;
}

NotificationCenter& NotificationCenter::system() {
    static auto& center = *new NotificationCenter;
    return center;
}

Subscription NotificationCenter::observe(const std::string& name, Handler handler) {
    return handlers_[name].add(std::move(handler));
}

Subscription NotificationCenter::observeFrom(const Ref<Object>& sender, const std::string& name, Handler handler) {
    return observe(name,
                   [sender = Weak<Object>(sender), handler = std::move(handler)](const Notification& notification) {
                       if (sender == Weak<Object>(notification.sender)) handler(notification);
                   });
}

void NotificationCenter::post(const std::string& name, Ref<Object> sender, std::map<std::string, std::any> info) {
    Notification notification{name, std::move(sender), std::move(info)};
    if (!MainQueue::isCurrent()) {
        MainQueue::post([this, notification] { post(notification.name, notification.sender, notification.info); });
        return;
    }
    auto found = handlers_.find(name);
    if (found == handlers_.end()) return;
    for (const auto& handler : found->second.current()) handler(notification);
}

}  // namespace ui
