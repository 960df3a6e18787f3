#pragma once

#include <map>
#include <string>
#include <vector>

#include "kit/base/Box.h"
#include "kit/base/Object.h"

namespace velmora {

// Header fields that go with every request to the store. Read on workers.
class StoreHeadersProvider {
public:
    virtual ~StoreHeadersProvider() = default;

    virtual std::map<std::string, std::string> headers() const = 0;
};

// The fields of several providers. Where two have the same, the later one's counts.
class CompoundHeadersProvider : public ui::Object, public virtual StoreHeadersProvider {
public:
    void add(Ref<StoreHeadersProvider> provider);

    std::map<std::string, std::string> headers() const override;

private:
    Box<std::vector<Ref<StoreHeadersProvider>>> providers_;
};

}  // namespace velmora
