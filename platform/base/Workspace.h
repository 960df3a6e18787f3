#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>

#include "platform/base/Url.h"

namespace ui {

// Opens URLs outside of the app, by the host's openers. Without these, Display opens URLs in the desktop's programs,
// and without a Display they are only printed.
class Workspace {
public:
    using Opener = std::function<void(const Url&)>;

    static Workspace& shared();

    void open(const Url& url) const;
    void openSensitive(const Url& url) const;  // for pages of the system's settings and the like; not printed
    void setOpeners(Opener ordinary, Opener sensitive);
    bool hasOpeners() const { return open_ || openSensitive_; }

    bool removedSystemApp(std::string_view bundleId) const;  // whether the user has removed this preinstalled app
    void setRemovedSystemApp(std::string_view bundleId, bool isRemoved);

private:
    Opener open_, openSensitive_;
    std::set<std::string, std::less<>> removedSystemApps_;
};

}  // namespace ui
