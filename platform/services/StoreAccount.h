#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace ui {

// The user's account at the store, set by the host. Use the types of this file on the main thread only.
struct StoreAccount {
    std::optional<int64_t> identifier;
    std::string name;  // displayed to the user; may be empty
};

class AccountStore {
public:
    static AccountStore& shared();

    const std::optional<StoreAccount>& activeAccount() const { return activeAccount_; }
    void setActiveAccount(std::optional<StoreAccount> account) { activeAccount_ = account; }

private:
    std::optional<StoreAccount> activeAccount_;
};

// The store's cookies for each user of this device.
class CookieStorage {
public:
    struct Cookie {
        std::string name, value;
    };

    static constexpr int64_t nobody = -1;  // the user ID while signed out

    static CookieStorage& shared();

    std::optional<std::vector<Cookie>> cookies(int64_t userId) const;  // in the order they were set
    void setCookies(int64_t userId, std::vector<Cookie> cookies) { cookies_[userId] = std::move(cookies); }

private:
    std::map<int64_t, std::vector<Cookie>> cookies_;
};

}  // namespace ui
