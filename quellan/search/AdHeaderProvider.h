#pragma once

#include "kit/providers/StoreHeadersProvider.h"
#include "quellan/Kit.h"

namespace quellan {

// Provides HTTP header fields about advertising for requests to the store. Add it to a CompoundHeadersProvider.
class AdHeaderProvider : public ui::Object, public virtual StoreHeadersProvider {
public:
    using Headers = std::map<std::string, std::string>;

    void setHeaders(Headers headers) {
        headers_.write([&](Headers& content) { content = std::move(headers); });
    }
    Headers headers() const override {
        return headers_.read([](const Headers& content) { return content; });
    }

private:
    Box<Headers> headers_;
};

}  // namespace quellan
