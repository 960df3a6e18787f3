#include <algorithm>

#include "platform/layers/PaintList.h"

namespace ui {

// Compares lists of the same length step by step. Otherwise, all steps between the common start and end have changed.
std::vector<Rect> PaintList::changesSince(const PaintList& earlier) const {
    const auto& now = steps_;
    const auto& then = earlier.steps_;
    auto isSame = [](const Appearance& a, const Appearance& b) { return a == b; };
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
    addTouchedBackdrops(changes);
    return changes;
}

// Adds the area to `changes`, united with all areas that it overlaps, and with the first area if `changes` is full.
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

// To repaint a backdrop, everything that it reads must be repainted, too. That may touch further backdrops.
void PaintList::addTouchedBackdrops(std::vector<Rect>& changes) const {
    for (size_t i = 0; i < steps_.size();) {
        const Step& step = steps_[i++];
        if (step.kind != Kind::backdrop) continue;
        Rect source = blurSource(step).intersection(visible_);
        bool isTouched = std::ranges::any_of(changes, [&](const Rect& area) { return area.intersects(source); });
        bool isWhole = std::ranges::any_of(changes, [&](const Rect& area) { return holds(area, source); });
        if (!isTouched || isWhole) continue;
        addChange(changes, source);
        i = 0;
    }
}

}  // namespace ui
