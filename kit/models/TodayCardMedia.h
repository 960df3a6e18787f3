/*
 * Describes the main content of a card as a family of structs with a tag. Each concrete struct
 * passes its own Kind to the protected constructor of the base, so a reader can choose by kind and
 * then cast to the matching struct. The tag is const, so it cannot drift from the object's type.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct InAppPurchaseLockup;
struct Lockup;
struct Video;

// The main content of a today card.
struct TodayCardMedia : ModelProtocol {
    enum class Kind { artwork, brandedSingleApp, list, inAppPurchase, river, appIcon, grid, video };
    // Must name the last enumerator. Kind counts from 0, so this is 7 now, and a kind added after
    // video has to replace it here.
    static constexpr Kind lastKind = Kind::video;

    const Kind kind;

protected:
    explicit TodayCardMedia(Kind kind) : kind(kind) {}
};

// Its inherited constructor stays protected, so only the derived structs can be created.
struct TodayCardMediaWithArtwork : TodayCardMedia {
    Ref<Artwork> artwork;

protected:
    using TodayCardMedia::TodayCardMedia;
};

struct TodayCardMediaArtwork : TodayCardMediaWithArtwork {
    TodayCardMediaArtwork() : TodayCardMediaWithArtwork(Kind::artwork) {}
};

struct TodayCardMediaBrandedSingleApp : TodayCardMediaWithArtwork {
    TodayCardMediaBrandedSingleApp() : TodayCardMediaWithArtwork(Kind::brandedSingleApp) {}

    Ref<Artwork> icon;
};

struct TodayCardMediaList : TodayCardMedia {
    TodayCardMediaList() : TodayCardMedia(Kind::list) {}

    std::vector<Ref<Lockup>> lockups;
};

struct TodayCardInAppPurchase : TodayCardMedia {
    TodayCardInAppPurchase() : TodayCardMedia(Kind::inAppPurchase) {}

    Ref<InAppPurchaseLockup> lockup;
};

struct TodayCardMediaRiver : TodayCardMedia {
    TodayCardMediaRiver() : TodayCardMedia(Kind::river) {}

    std::vector<Ref<Lockup>> lockups;
};

struct TodayCardMediaAppIcon : TodayCardMedia {
    TodayCardMediaAppIcon() : TodayCardMedia(Kind::appIcon) {}

    // Declared here and not inherited from TodayCardMediaWithArtwork, so a cast to that struct
    // does not reach it.
    Ref<Artwork> artwork;
};

enum class GridType { small, large, mixed };

struct TodayCardMediaGrid : TodayCardMedia {
    TodayCardMediaGrid() : TodayCardMedia(Kind::grid) {}

    std::vector<Ref<Artwork>> items;  // may contain null
    GridType gridType = GridType::small;
};

struct TodayCardMediaVideo : TodayCardMedia {
    TodayCardMediaVideo() : TodayCardMedia(Kind::video) {}

    Ref<Video> video;
    bool autoplays = false;
    bool loops = false;
    std::optional<std::string> descriptionText;
};

}  // namespace velmora
