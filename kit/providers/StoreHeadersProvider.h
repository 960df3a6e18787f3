#pragma once

#include <map>
#include <string>
#include <vector>

#include "kit/base/Box.h"
#include "kit/base/Object.h"

namespace velmora {

// Provides header fields for all requests to the store. Called on worker threads.
class StoreHeadersProvider {
public:
    virtual ~StoreHeadersProvider() = default;

    virtual std::map<std::string, std::string> headers() const = 0;
};

// Combines the fields of several providers. If two have the same field, the provider that was added later wins.
class CompoundHeadersProvider : public ui::Object, public virtual StoreHeadersProvider {
public:
    void add(Ref<StoreHeadersProvider> provider);

    std::map<std::string, std::string> headers() const override;

private:
    Box<std::vector<Ref<StoreHeadersProvider>>> providers_;
};

}  // namespace velmora
