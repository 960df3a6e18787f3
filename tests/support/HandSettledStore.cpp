#include "tests/support/HandSettledStore.h"

namespace velmora {

Promise<Ref<Action>> HandSettledStore::resolve(ui::Url url, bool isIncomingUrl) {
    return ask<Ref<Action>>((isIncomingUrl ? "resolve incoming " : "resolve ") + url.text());
}

}  // namespace velmora
