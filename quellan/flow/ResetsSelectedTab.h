#pragma once

#include <optional>

namespace quellan {

// A transient page of a ui::TabBarController that selects the previous tab again when it closes.
class ResetsSelectedTab {
public:
    virtual ~ResetsSelectedTab() = default;

    virtual std::optional<int> previouslySelectedTab() const = 0;
    virtual void setPreviouslySelectedTab(std::optional<int> index) = 0;
};

}  // namespace quellan
