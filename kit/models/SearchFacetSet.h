#pragma once

#include <optional>
#include <string>
#include <vector>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct FacetType {
    std::string name, localizedName;
    std::optional<std::string> localizedDefaultSelectedValue;  // shown while no value is selected
};

struct FacetValue {
    std::string id, title;
    bool isSelected = false;

    bool operator==(const FacetValue&) const = default;
};

// A filter for search results, with the values that the user can select.
struct SearchFacetSet : ModelProtocol {
    std::optional<FacetValue> selectedValue() const {
        for (const FacetValue& value : values)
            if (value.isSelected) return value;
        return {};
    }

    FacetType facetType;
    std::vector<FacetValue> values;
};

}  // namespace velmora
