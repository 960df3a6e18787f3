#include <algorithm>

#include "platform/layers/PaintList.h"

namespace ui {

// Lists of the same length are compared step by step; else what lies between their common start and end has changed.
std::vector<Rect> PaintList::changesSince(const PaintList& earlier) const {
    const auto& now = steps_;
    const auto& then = earlier.steps_;
    auto isSame = [](const Look& a, const Look& b) { return a == b; };
    std::vector<Rect> changes;
    if (now.size() == then.size()) {
        for (size_t i = 0; i < now.size(); ++i) {
            if (isSame(now[i], then[i])) continue;
            addChange(changes, now[i].area);
            addChange(changes, then[i].area);
        }
    } else {
        auto [firstNow, firstThen] = std::ranges::mismatch(now, then, isSame);
        auto [lastNow, lastThen] = std::mismatch(now.rbegin(), std::make_reverse_iterator(firstNow), then.rbegin(),
                                                 std::make_reverse_iterator(firstThen), isSame);
        for (auto each = firstNow; each != lastNow.base(); ++each) addChange(changes, each->area);
        for (auto each = firstThen; each != lastThen.base(); ++each) addChange(changes, each->area);
    }
    addGlassAbove(changes);
    return changes;
}

// Areas that touch become one, and more than a few are not worth telling apart.
void PaintList::addChange(std::vector<Rect>& changes, Rect area) const {
    constexpr size_t most = 8;
    double pixel = 1 / canvas_.scale();
    area = canvas_.aligned(area.inset(-pixel, -pixel)).intersection(visible_);
    if (area.isEmpty()) return;
    for (size_t i = 0; i < changes.size();) {
        if (!changes[i].intersects(area) && changes.size() < most) {
            ++i;
            continue;
        }
        area = area.united(changes[i]);
        changes.erase(changes.begin() + i);
        i = 0;
    }
    changes.push_back(area);
}

// Glass is blurred anew from all that lies within its reach, so all that is painted anew as well. That may touch
// further glass, before or behind it.
void PaintList::addGlassAbove(std::vector<Rect>& changes) const {
    for (size_t i = 0; i < steps_.size();) {
        const Step& step = steps_[i++];
        if (step.kind != Kind::backdrop) continue;
        Rect source = behindGlass(step).intersection(visible_);
        bool isTouched = std::ranges::any_of(changes, [&](const Rect& area) { return area.intersects(source); });
        bool isWhole = std::ranges::any_of(changes, [&](const Rect& area) { return holds(area, source); });
        if (!isTouched || isWhole) continue;
        addChange(changes, source);
        i = 0;
    }
}

}  // namespace ui
