/*
 * Hands each URL to the opener that setOpeners() stored for its kind, and prints a line instead if
 * that opener is empty.
 */
#include "platform/base/Workspace.h"

#include "platform/base/Fatal.h"

namespace ui {

Workspace& Workspace::shared() {
    static Workspace workspace;
    return workspace;
}

void Workspace::open(const Url& url) const { open_ ? open_(url) : printLine("Open " + url.text()); }

void Workspace::openSensitive(const Url& url) const {
    openSensitive_ ? openSensitive_(url) : printLine("Open a sensitive address");
}

void Workspace::setOpeners(Opener ordinary, Opener sensitive) {
    open_ = std::move(ordinary);
    openSensitive_ = std::move(sensitive);
}

bool Workspace::removedSystemApp(std::string_view bundleId) const { return removedSystemApps_.contains(bundleId); }

void Workspace::setRemovedSystemApp(std::string_view bundleId, bool isRemoved) {
    // Setting the same state twice changes nothing: emplace() ignores an id that is already in the
    // set, and an unknown id is not erased.
    if (isRemoved)
        removedSystemApps_.emplace(bundleId);
    else if (auto found = removedSystemApps_.find(bundleId); found != removedSystemApps_.end())
        removedSystemApps_.erase(found);
}

}  // namespace ui
