/*
 * Merges the header fields of the added providers into one map, asking them anew on each call.
 */
#include "kit/providers/StoreHeadersProvider.h"

namespace velmora {

void CompoundHeadersProvider::add(Ref<StoreHeadersProvider> provider) {
    providers_.write([&](auto& providers) { providers.push_back(std::move(provider)); });
}

std::map<std::string, std::string> CompoundHeadersProvider::headers() const {
    std::map<std::string, std::string> headers;
    // Iterates over a copy of the list, so the providers run outside the read() closure.
    for (const auto& provider : providers_.read([](const auto& providers) { return providers; })) {
        for (auto& [name, value] : provider->headers()) headers[name] = std::move(value);
    }
    return headers;
}

}  // namespace velmora
