#pragma once

#include <optional>
#include <string>

#include "kit/models/ModelProtocol.h"

namespace velmora {

struct Link : ModelProtocol {
    std::optional<std::string> descriptionText, summary;
};

// A link to the developer's website or to a legal document of a product.
struct ProductPageLink : ModelProtocol {
    enum class Kind { developerWebsite, privacyPolicy, licenseAgreement };

    std::string text;
    Kind kind = Kind::developerWebsite;
};

}  // namespace velmora
