#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "kit/models/ModelProtocol.h"
#include "kit/models/TodayCardMedia.h"
#include "kit/models/TolmId.h"

namespace velmora {

struct InAppPurchaseLockup;
struct Lockup;

enum class EditorialKind { story, collection, interview, category };  // all except `category` show an icon

struct EditorialSearchResult : ArtworkModelProtocol {
    struct Grid {  // the icons of several apps
        std::vector<TolmId> ids;
        GridType type = GridType::small;
    };

    EditorialKind kind = EditorialKind::story;
    std::string typeText;
    std::optional<std::string> title, subtitle;
    std::optional<Grid> grid;
};

// An item that the store has found.
struct SearchResult : ModelProtocol {
    struct Content {
        Ref<Lockup> lockup;
    };
    struct Ad {
        Ref<Lockup> lockup;
        Ref<Action> action;  // performed by the button that marks the result as an ad and shows the action's title
        std::optional<std::string> descriptionText;
    };
    struct Editorial {
        Ref<EditorialSearchResult> item;
    };
    struct InAppPurchase {
        Ref<InAppPurchaseLockup> lockup;
    };

    std::variant<Content, Ad, Editorial, InAppPurchase> value;
};

}  // namespace velmora
