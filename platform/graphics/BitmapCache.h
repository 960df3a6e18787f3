#pragma once

#include <list>
#include <mutex>
#include <unordered_map>

#include "platform/graphics/Bitmap.h"

namespace ui {

// The base class of BitmapCache. Call emptyAll() when memory runs low: it clears all of these caches.
class BitmapCacheBase {
public:
    BitmapCacheBase();
    virtual ~BitmapCacheBase();
    BitmapCacheBase(const BitmapCacheBase&) = delete;
    BitmapCacheBase& operator=(const BitmapCacheBase&) = delete;

    static void emptyAll();

private:
    virtual void empty() = 0;
};

// Caches bitmaps that are slow to create, and removes the least recently used ones when it is full. Thread-safe. Key
// must have operator== and hash().
template <class Key>
class BitmapCache : public BitmapCacheBase {
public:
    explicit BitmapCache(size_t byteLimit) : byteLimit_(byteLimit) {}

    template <class Make>
    Ref<Bitmap> get(const Key& key, Make make) {
        if (Ref<Bitmap> cached = find(key)) return cached;
        Ref<Bitmap> bitmap = make();
        add(key, bitmap);
        return bitmap;
    }

private:
    struct Entry {
        Key key;
        Ref<Bitmap> bitmap;

        size_t bytes() const { return size_t(4) * bitmap->width() * bitmap->height(); }
    };
    struct Hash {
        size_t operator()(const Key& key) const { return key.hash(); }
    };

    Ref<Bitmap> find(const Key& key) {
        std::lock_guard lock(mutex_);
        auto found = places_.find(key);
        if (found == places_.end()) return {};
        entries_.splice(entries_.begin(), entries_, found->second);
        return found->second->bitmap;
    }

    void add(const Key& key, const Ref<Bitmap>& bitmap) {
        std::lock_guard lock(mutex_);
        if (places_.contains(key)) return;  // another thread has just added it
        entries_.push_front({key, bitmap});
        places_.emplace(key, entries_.begin());
        bytes_ += entries_.front().bytes();
        while (bytes_ > byteLimit_) {
            bytes_ -= entries_.back().bytes();
            places_.erase(entries_.back().key);
            entries_.pop_back();
        }
    }

    void empty() override {
        std::lock_guard lock(mutex_);
        places_.clear();
        entries_.clear();
        bytes_ = 0;
    }

    std::mutex mutex_;
    size_t byteLimit_;
    size_t bytes_ = 0;
    std::list<Entry> entries_;  // the most recently used first
    std::unordered_map<Key, typename std::list<Entry>::iterator, Hash> places_;
};

// Adds a value to a hash.
template <class Value>
void mix(size_t& hash, const Value& value) {
    hash = (hash ^ std::hash<Value>()(value)) * 1099511628211u;
}
inline void mix(size_t& hash, const Color& color) {
    mix(hash, color.red + 2 * color.green + 4 * color.blue + 8 * color.alpha);
}

}  // namespace ui
