#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>

#include "platform/base/Url.h"

namespace ui {

// The system round the app. The host says what opening an address does. If it has not, a Display leaves it to the
// desktop's programs, and without one each address prints a line.
class Workspace {
public:
    using Opener = std::function<void(const Url&)>;

    static Workspace& shared();

    void open(const Url& url) const;
    void openSensitive(const Url& url) const;  // such as a page of the system's settings
    void setOpeners(Opener ordinary, Opener sensitive);
    bool hasOpeners() const { return open_ || openSensitive_; }

    bool removedSystemApp(std::string_view bundleId) const;  // one that came with the system and was removed
    void setRemovedSystemApp(std::string_view bundleId, bool isRemoved);

private:
    Opener open_, openSensitive_;
    std::set<std::string, std::less<>> removedSystemApps_;
};

}  // namespace ui
