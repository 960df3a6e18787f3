#include "platform/graphics/PixelMemory.h"

#include <cairo.h>

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <mutex>
#include <vector>

#include "platform/graphics/Bitmap.h"

namespace ui {

namespace {

constexpr size_t mostSpare = 8 << 20;
constexpr size_t smallestKept = 16 << 10;  // below that the system's own ways are as quick
constexpr int longestSide = 32767;         // of a surface

struct Block {
    void* memory = nullptr;
    size_t size = 0;
    size_t used = 0;  // counted from its start; the rest is clear
};

const cairo_user_data_key_t blockKey{};

class Spare {
public:
    static Spare& shared() {
        static auto& spare = *new Spare;  // outlives every bitmap
        return spare;
    }

    // The latest that fits, and is no larger than that.
    Block take(size_t size, PixelMemory::Use use) {
        size_t most = use == PixelMemory::Use::brief ? mostSpare : size + size / 4;
        Block found = find(size, most);
        if (!found.memory) return {std::calloc(1, size), size, size};
        if (use != PixelMemory::Use::overwritten) std::memset(found.memory, 0, std::min(found.used, size));
        found.used = std::max(found.used, size);
        return found;
    }

    void giveBack(const Block& block) {
        if (block.size < smallestKept || block.size > mostSpare) return std::free(block.memory);
        std::lock_guard lock(mutex_);
        blocks_.push_back(block);
        size_ += block.size;
        while (size_ > mostSpare) freeOldest();
    }

    void freeAll() {
        std::lock_guard lock(mutex_);
        while (!blocks_.empty()) freeOldest();
    }

private:
    Block find(size_t size, size_t most) {
        if (size < smallestKept) return {};
        std::lock_guard lock(mutex_);
        auto found = std::find_if(blocks_.rbegin(), blocks_.rend(),
                                  [&](const Block& block) { return block.size >= size && block.size <= most; });
        if (found == blocks_.rend()) return {};
        Block block = *found;
        blocks_.erase(std::next(found).base());
        size_ -= block.size;
        return block;
    }

    void freeOldest() {
        size_ -= blocks_.front().size;
        std::free(blocks_.front().memory);
        blocks_.erase(blocks_.begin());
    }

    std::mutex mutex_;
    std::vector<Block> blocks_;  // in the order in which they came
    size_t size_ = 0;
};

void giveBack(void* block) {
    Spare::shared().giveBack(*static_cast<Block*>(block));
    delete static_cast<Block*>(block);
}

}  // namespace

cairo_surface_t* PixelMemory::newSurface(int width, int height, bool isOpaque, Use use) {
    auto format = isOpaque ? CAIRO_FORMAT_RGB24 : CAIRO_FORMAT_ARGB32;
    bool isPossible = std::min(width, height) > 0 && std::max(width, height) <= longestSide;
    int stride = isPossible ? cairo_format_stride_for_width(format, width) : 0;
    size_t size = isPossible ? size_t(stride) * size_t(height) : 0;
    Block block = isPossible ? Spare::shared().take(size, use) : Block();
    if (!block.memory) return cairo_image_surface_create(format, 0, 0);
    auto* pixels = static_cast<unsigned char*>(block.memory);
    cairo_surface_t* surface = cairo_image_surface_create_for_data(pixels, format, width, height, stride);
    cairo_surface_set_user_data(surface, &blockKey, new Block(block), giveBack);
    return surface;
}

void PixelMemory::markClear(const Bitmap& bitmap) {
    auto* block = static_cast<Block*>(cairo_surface_get_user_data(bitmap.surface(), &blockKey));
    if (block && block->used <= size_t(4) * bitmap.width() * bitmap.height()) block->used = 0;
}

void PixelMemory::freeSpare() { Spare::shared().freeAll(); }

}  // namespace ui
