#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace ui {

// Who is signed in to the store on this device. The host says it; on the main thread, as all of this.
struct StoreAccount {
    std::optional<int64_t> identifier;
    std::string name;  // as the user knows it; may be empty
};

class AccountStore {
public:
    static AccountStore& shared();

    const std::optional<StoreAccount>& activeAccount() const { return activeAccount_; }
    void setActiveAccount(std::optional<StoreAccount> account) { activeAccount_ = account; }

private:
    std::optional<StoreAccount> activeAccount_;
};

// What the store has noted on this device about its users.
class CookieStorage {
public:
    struct Cookie {
        std::string name, value;
    };

    static constexpr int64_t nobody = -1;  // whoever uses the store without an account

    static CookieStorage& shared();

    std::optional<std::vector<Cookie>> cookies(int64_t userId) const;  // in the order they were set
    void setCookies(int64_t userId, std::vector<Cookie> cookies) { cookies_[userId] = std::move(cookies); }

private:
    std::map<int64_t, std::vector<Cookie>> cookies_;
};

}  // namespace ui
