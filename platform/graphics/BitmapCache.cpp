/*
 * Keeps a list of the existing caches under one mutex, so that emptyAll() can clear them together.
 * Constructors add their cache to the list and destructors remove it.
 */
#include "platform/graphics/BitmapCache.h"

#include "platform/graphics/PixelMemory.h"

namespace ui {

namespace {

struct Stores {
    std::mutex mutex;
    std::vector<BitmapCacheBase*> all;
};

Stores& stores() {
    static auto& stores = *new Stores;  // never destroyed, since workers may create caches after main() has ended
    return stores;
}

}  // namespace

BitmapCacheBase::BitmapCacheBase() {
    std::lock_guard lock(stores().mutex);
    stores().all.push_back(this);
}

BitmapCacheBase::~BitmapCacheBase() {
    std::lock_guard lock(stores().mutex);
    std::erase(stores().all, this);
}

void BitmapCacheBase::emptyAll() {
    std::lock_guard lock(stores().mutex);
    for (BitmapCacheBase* store : stores().all) store->empty();
    // Comes last, because clearing the caches may leave more spare memory to free.
    PixelMemory::freeSpare();
}

}  // namespace ui
