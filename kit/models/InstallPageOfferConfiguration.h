#pragma once

#include <optional>
#include <string>

namespace velmora {

// The texts of the offer on an InAppPurchaseInstallPage.
struct InstallPageOfferConfiguration {
    std::optional<std::string> headerText, subheaderText;
    std::string buttonText;

    bool operator==(const InstallPageOfferConfiguration&) const = default;
};

}  // namespace velmora
