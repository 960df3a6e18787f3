#pragma once

#include <list>
#include <mutex>
#include <unordered_map>

#include "platform/graphics/Bitmap.h"

namespace ui {

// Keeps what can be worked out again, so all of it may go when memory runs low.
class PictureStore {
public:
    PictureStore();
    virtual ~PictureStore();
    PictureStore(const PictureStore&) = delete;
    PictureStore& operator=(const PictureStore&) = delete;

    static void emptyAll();

private:
    virtual void empty() = 0;
};

// Pictures that were costly to work out, by what they show. Beyond a number of bytes those unused for longest go.
// A Key has an == and a hash().
template <class Key>
class KeptPictures : public PictureStore {
public:
    explicit KeptPictures(size_t byteLimit) : byteLimit_(byteLimit) {}

    template <class Make>
    Ref<Bitmap> get(const Key& key, Make make) {
        if (Ref<Bitmap> kept = find(key)) return kept;
        Ref<Bitmap> picture = make();
        keep(key, picture);
        return picture;
    }

private:
    struct Entry {
        Key key;
        Ref<Bitmap> picture;

        size_t bytes() const { return size_t(4) * picture->width() * picture->height(); }
    };
    struct Hash {
        size_t operator()(const Key& key) const { return key.hash(); }
    };

    Ref<Bitmap> find(const Key& key) {
        std::lock_guard lock(mutex_);
        auto found = places_.find(key);
        if (found == places_.end()) return {};
        entries_.splice(entries_.begin(), entries_, found->second);
        return found->second->picture;
    }

    void keep(const Key& key, const Ref<Bitmap>& picture) {
        std::lock_guard lock(mutex_);
        if (places_.contains(key)) return;  // another thread was faster
        entries_.push_front({key, picture});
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
    std::list<Entry> entries_;  // last used first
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
