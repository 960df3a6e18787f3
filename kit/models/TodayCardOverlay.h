/*
 * Describes the bottom content of a card, again as structs that fix their Kind through a protected
 * constructor. Here the base can also be created by itself, and its kind is then unknown.
 */
#pragma once

#include <vector>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct Lockup;
struct Paragraph;

// The content at the bottom of a today card.
struct TodayCardOverlay : ModelProtocol {
    enum class Kind { lockup, lockupList, paragraph, unknown };

    TodayCardOverlay() = default;

    // The default holds only for the public constructor; the protected one replaces it with the
    // kind of the derived struct.
    const Kind kind = Kind::unknown;

protected:
    explicit TodayCardOverlay(Kind kind) : kind(kind) {}
};

struct TodayCardLockupOverlay : TodayCardOverlay {
    TodayCardLockupOverlay() : TodayCardOverlay(Kind::lockup) {}

    Ref<Lockup> lockup;
    bool displaysArtwork = false;
};

struct TodayCardLockupListOverlay : TodayCardOverlay {
    TodayCardLockupListOverlay() : TodayCardOverlay(Kind::lockupList) {}

    std::vector<Ref<Lockup>> lockups;
    bool displaysTitles = false;
};

struct TodayCardParagraphOverlay : TodayCardOverlay {
    TodayCardParagraphOverlay() : TodayCardOverlay(Kind::paragraph) {}

    Ref<Paragraph> paragraph;
};

}  // namespace velmora
