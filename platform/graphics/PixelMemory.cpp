#include "platform/graphics/PixelMemory.h"

#include <cairo.h>
#include <sys/mman.h>

#include <algorithm>
#include <atomic>
#include <cstdlib>
#include <cstring>
#include <mutex>
#include <vector>

#include "platform/graphics/Bitmap.h"

namespace ui {

namespace {

constexpr size_t smallestKept = 16 << 10;  // smaller blocks are freed, since calloc() is as fast
constexpr size_t minLimit = 8 << 20;       // the least value of Spare::limit_, for small screens
constexpr size_t largePage = 2 << 20;      // size of the system's huge pages
constexpr int longestSide = 32767;         // of a Cairo surface

struct Block {
    void* memory = nullptr;
    size_t size = 0;
    size_t used = 0;  // bytes at its start that may differ from zero
};

// Rounds large blocks up to huge pages. On virtual machines, getting small pages takes longer than painting on them.
size_t sizeOfBlock(size_t needed) {
    return needed < largePage / 2 ? needed : (needed + largePage - 1) / largePage * largePage;
}

void* newMemory(size_t size) {
    if (size % largePage != 0) return std::calloc(1, size);
    void* pages = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_PRIVATE | MAP_ANONYMOUS, -1, 0);
    if (pages == MAP_FAILED) return nullptr;
    madvise(pages, size, MADV_HUGEPAGE);
    return pages;
}

void free(const Block& block) {
    block.size % largePage != 0 ? std::free(block.memory) : void(munmap(block.memory, block.size));
}

const cairo_user_data_key_t blockKey{};

class Spare {
public:
    static Spare& shared() {
        static auto& spare = *new Spare;  // never destroyed, since some bitmaps are destroyed late
        return spare;
    }

    // Reuses the latest block that is large enough, and not much too large unless `use` is brief. Else allocates one.
    Block take(size_t size, PixelMemory::Use use) {
        size_t whole = sizeOfBlock(size);
        Block found = find(whole, use == PixelMemory::Use::brief ? limit_.load() : whole + whole / 4);
        if (!found.memory) return {newMemory(whole), whole, size};
        if (use != PixelMemory::Use::overwritten) std::memset(found.memory, 0, std::min(found.used, size));
        found.used = std::max(found.used, size);
        return found;
    }

    void giveBack(const Block& block) {
        if (block.size < smallestKept || block.size > limit_) return free(block);
        std::lock_guard lock(mutex_);
        blocks_.push_back(block);
        size_ += block.size;
        while (size_ > limit_) freeOldest();
    }

    void setLimit(size_t size) { limit_ = std::max(size, minLimit); }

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
        free(blocks_.front());
        blocks_.erase(blocks_.begin());
    }

    std::mutex mutex_;
    std::vector<Block> blocks_;  // the oldest first
    size_t size_ = 0;            // of all blocks
    std::atomic<size_t> limit_ = minLimit;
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

void PixelMemory::setLimitForScreen(const Bitmap& screen) {
    Spare::shared().setLimit(4 * sizeOfBlock(size_t(4) * screen.width() * screen.height()));
}

void PixelMemory::freeSpare() { Spare::shared().freeAll(); }

}  // namespace ui
