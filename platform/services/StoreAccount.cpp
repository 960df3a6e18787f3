#include "platform/services/StoreAccount.h"

namespace ui {

AccountStore& AccountStore::shared() {
    static AccountStore store;
    return store;
}

CookieStorage& CookieStorage::shared() {
    static CookieStorage storage;
    return storage;
}

std::optional<std::vector<CookieStorage::Cookie>> CookieStorage::cookies(int64_t userId) const {
    auto found = cookies_.find(userId);
    return found == cookies_.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace ui
