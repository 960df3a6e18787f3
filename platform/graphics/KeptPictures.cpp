/*
 * Registers every living PictureStore in a global list, so that emptyAll() can empty them all in
 * one call.
 */
#include "platform/graphics/KeptPictures.h"

#include "platform/graphics/PixelMemory.h"

namespace ui {

namespace {

struct Stores {
    std::mutex mutex;
    std::vector<PictureStore*> all;
};

Stores& stores() {
    static auto& stores = *new Stores;  // never destroyed, since some caches are destroyed late
    return stores;
}

}  // namespace

PictureStore::PictureStore() {
    std::lock_guard lock(stores().mutex);
    stores().all.push_back(this);
}

PictureStore::~PictureStore() {
    std::lock_guard lock(stores().mutex);
    std::erase(stores().all, this);
}

// Holds the list's lock throughout, so an empty() must not create or destroy a store.
void PictureStore::emptyAll() {
    std::lock_guard lock(stores().mutex);
    for (PictureStore* store : stores().all) store->empty();
    PixelMemory::freeSpare();
}

}  // namespace ui
