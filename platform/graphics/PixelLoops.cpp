/*
 * Computes bitmaps from the pixels of others: scaling, blurring, turning and changes of color. The
 * averaging functions gather whole rows in 16-bit sums and then reduce these to bytes, so weights
 * and box sizes are bounded to keep the sums from overflowing. Because pixels are premultiplied,
 * the channels can be averaged alike, without weighting them by alpha. The color functions instead
 * unpack each pixel to floats, change it and pack it again, with components limited to the alpha.
 * Results from unpainted() start with undefined content, so their loops must write each pixel;
 * extendEdges() alone works in place.
 */
#include "platform/graphics/PixelLoops.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <vector>

#include "platform/graphics/PixelMemory.h"

namespace ui {

// The inner loops are separate functions. If they were inlined, the compiler would forget that their arguments don't
// overlap, and they would be up to three times slower.

namespace {

using Byte = std::uint8_t;
using Sum = std::uint16_t;                                // can hold the sum of 257 bytes
using Channels = float __attribute__((vector_size(16)));  // of one pixel
// A window of 2 * 127 + 1 = 255 rows adds up to at most 255 * 255 = 65025, and slide() adds 127
// for rounding, which still fits into 65535. With 128, the window alone could reach 65535, and the
// addition would overflow.
constexpr int largestBox = 127;                           // half the width of each box of a blur, limited by Sum

// The loops over these bytes treat the four channels of a pixel alike, so they don't depend on the
// order of the channels in memory.
const Byte* bytes(const Bitmap& bitmap, int y) { return reinterpret_cast<const Byte*>(bitmap.row(y)); }
Byte* bytes(Bitmap& bitmap, int y) { return reinterpret_cast<Byte*>(bitmap.row(y)); }

Ref<Bitmap> sameKind(const Bitmap& bitmap, int width, int height) {
    return make<Bitmap>(width, height, bitmap.isOpaque() ? Bitmap::Format::opaque : Bitmap::Format::transparent);
}

// Creates a bitmap with undefined content: the caller must set every pixel.
Ref<Bitmap> unpainted(int width, int height, bool isOpaque) {
    return make<Bitmap>(PixelMemory::newSurface(width, height, isOpaque, PixelMemory::Use::overwritten));
}

// For each pixel of a scaled row or column: the source pixels of which it is the weighted mean.
struct Sources {
    int taps;                 // number of source pixels for each target pixel
    std::vector<int> first;   // for each target pixel: the index of its first source pixel
    std::vector<int> shares;  // for each target pixel: the weights of its source pixels, which add up to 256

    // Scaling 5 pixels to 2 gives a ratio of 2.5 and 4 taps. Target pixel 0 covers 0 to 2.5, so
    // its shares are 102, 103, 51 and 0. The two extra taps allow for a partly covered pixel at
    // either end. Both sizes must be positive.
    Sources(int from, int to) : taps(from / to + 2), first(to), shares(size_t(to) * taps) {
        double ratio = double(from) / to;
        for (int i = 0; i < to; ++i) {
            double start = i * ratio, end = std::min((i + 1) * ratio, double(from));
            first[i] = std::min(int(start), from - 1);
            int given = 0;
            for (int tap = 0; tap < taps; ++tap) {
                // Taps beyond the covered area are clamped to its end and get a share of 0. Their
                // index may lie beyond the last source pixel, so users of the shares must skip
                // them or have padding to read.
                double covered = std::clamp(first[i] + tap + 1.0, start, end);
                // Rounds the running total instead of each share. The last total is 256, so the
                // differences add up to exactly 256, and a flat area keeps its value.
                int upToHere = int(std::lround(256 * (covered - start) / (end - start)));
                shares[size_t(i) * taps + tap] = upToHere - given;
                given = upToHere;
            }
        }
    }
};

// Can't overflow if the shares of all added rows total at most 256, as 255 * 256 = 65280.
// blurredDown() also uses this, with a share of 1 for each row.
[[gnu::noinline]] void addRow(const Byte* __restrict row, Sum share, Sum* __restrict sums, int count) {
    for (int i = 0; i < count; ++i) sums[i] = Sum(sums[i] + row[i] * share);
}

[[gnu::noinline]] void widen(const Sum* __restrict sums, float* __restrict row, int count) {
    for (int i = 0; i < count; ++i) row[i] = sums[i];
}

[[gnu::noinline]] void addColumns(const float* __restrict row, const Sources& columns, const float* __restrict shares,
                                  float* __restrict result) {
    for (int first : columns.first) {
        // Starts at one half because narrow() cuts off the fraction, which together rounds to the
        // nearest integer. The largest total is 255.5, which becomes 255.
        Channels total = {0.5, 0.5, 0.5, 0.5}, pixel;
        for (int tap = 0; tap < columns.taps; ++tap) {
            // Copies instead of casting the pointer, since a row of floats needn't be aligned as
            // the vector type requires.
            std::memcpy(&pixel, row + 4 * (first + tap), sizeof pixel);
            total += pixel * *shares++;
        }
        std::memcpy(result, &total, sizeof total);
        result += 4;
    }
}

[[gnu::noinline]] void narrow(const float* __restrict row, Byte* __restrict result, int count) {
    for (int i = 0; i < count; ++i) result[i] = Byte(int(row[i]));
}

}  // namespace

Ref<Bitmap> premultiplied(const Byte* rows, size_t stride, int width, int height, bool hasAlpha) {
    Ref<Bitmap> result = unpainted(width, height, !hasAlpha);
    // Loops over the size of the result instead of the arguments: newSurface() returns an empty
    // surface for an invalid size, and then nothing may be written.
    for (int y = 0; y < result->height(); ++y) {
        const Byte* from = rows + y * stride;
        std::uint32_t* row = result->row(y);
        for (int x = 0; x < result->width(); ++x, from += hasAlpha ? 4 : 3) {
            std::uint32_t alpha = hasAlpha ? from[3] : 255;
            // Adding 127 before the division rounds to the nearest value: 200 with an alpha of 128
            // gives (25600 + 127) / 255 = 100.
            auto part = [&](int channel) { return (from[channel] * alpha + 127) / 255; };
            row[x] = alpha << 24 | part(0) << 16 | part(1) << 8 | part(2);
        }
    }
    return result;
}

// Scales vertically first, one target row at a time: addRow() collects the weighted source rows,
// then addColumns() mixes the pixels within that row. This keeps just one row of intermediate
// values in memory.
Ref<Bitmap> resampled(const Bitmap& bitmap, int width, int height) {
    Ref<Bitmap> result = sameKind(bitmap, width, height);
    // Sources divides by the target size and indexes the source, so neither may be empty.
    if (bitmap.width() == 0 || bitmap.height() == 0 || result->width() == 0 || result->height() == 0) return result;
    Sources rows(bitmap.height(), height), columns(bitmap.width(), width);
    std::vector<float> shares(columns.shares.size());
    // Both passes have weights that add up to 256, so the division by 256 * 256 is done here once
    // for both.
    std::ranges::transform(columns.shares, shares.begin(), [](int share) { return float(share) / (256 * 256); });

    int count = 4 * bitmap.width();
    std::vector<Sum> sums(count);
    // The padding of one pixel per tap stays zero. addColumns() reads into it at the right edge,
    // where the shares are 0.
    std::vector<float> wide(count + 4 * columns.taps), mixed(4 * size_t(width));
    for (int y = 0; y < height; ++y) {
        std::ranges::fill(sums, Sum(0));
        for (int tap = 0; tap < rows.taps; ++tap) {
            int share = rows.shares[size_t(y) * rows.taps + tap];
            // Skipping empty shares isn't just faster: such a row may lie below the bitmap.
            if (share > 0) addRow(bytes(bitmap, rows.first[y] + tap), Sum(share), sums.data(), count);
        }
        widen(sums.data(), wide.data(), count);
        addColumns(wide.data(), columns, shares.data(), mixed.data());
        narrow(mixed.data(), bytes(*result, y), int(mixed.size()));
    }
    return result;
}

namespace {

[[gnu::noinline]] void addFourRows(const Byte* __restrict a, const Byte* __restrict b, const Byte* __restrict c,
                                   const Byte* __restrict d, Sum* __restrict sums, int count) {
    for (int i = 0; i < count; ++i) sums[i] = Sum(a[i] + b[i] + c[i] + d[i]);
}

[[gnu::noinline]] void addFourColumns(const Sum* __restrict sums, Byte* __restrict result, int count) {
    for (int x = 0; x < count; ++x) {
        const Sum* pixel = sums + 16 * x;
        for (int channel = 0; channel < 4; ++channel) {
            int total = pixel[channel] + pixel[channel + 4] + pixel[channel + 8] + pixel[channel + 12];
            // The total is at most 16 * 255 = 4080, and adding 8 before the shift rounds the mean
            // to the nearest value.
            result[4 * x + channel] = Byte((total + 8) >> 4);
        }
    }
}

}  // namespace

Ref<Bitmap> shrunkFourTimes(const Bitmap& bitmap, int x, int y, int width, int height) {
    Ref<Bitmap> result = sameKind(bitmap, width, height);
    // The source columns from first up to, but not including, last are those of the part that
    // really exist in the bitmap.
    int first = std::max(x, 0), last = std::min(x + 4 * width, bitmap.width());
    if (first >= last || bitmap.height() == 0) return result;
    // Outside of the bitmap, all blocks of a row are equal on each side, so only the nearest one is computed.
    int firstBlock = std::max((first - x) / 4 - 1, 0), lastBlock = std::min((last - x + 3) / 4 + 1, width);
    std::vector<Sum> sums(16 * size_t(width));
    // Finds the sums of a source column. The sums begin at column x, which may be negative, so the
    // column can't be used as an index directly.
    auto pixelAt = [&](int column) { return sums.begin() + 4 * (column - x); };
    for (int row = 0; row < height; ++row) {
        int top = y + 4 * row;
        std::uint32_t* means = result->row(row);
        // If this row and the one before lie entirely above or entirely below the bitmap, both
        // repeat the same edge row and are equal. The first row has no predecessor and must be
        // computed.
        if (row > 0 && (top + 4 <= 0 || top - 4 >= bitmap.height())) {
            std::copy_n(result->row(row - 1), width, means);
            continue;
        }
        std::array<const Byte*, 4> rows;
        // Clamping repeats the top or bottom row for blocks that extend beyond the bitmap.
        for (int i = 0; i < 4; ++i) rows[i] = bytes(bitmap, std::clamp(top + i, 0, bitmap.height() - 1)) + 4 * first;
        addFourRows(rows[0], rows[1], rows[2], rows[3], &*pixelAt(first), 4 * (last - first));
        // Repeats the sums of the edge pixels sideways, as far as the computed blocks reach. This
        // must precede addFourColumns(), which reads them.
        for (int column = x + 4 * firstBlock; column < first; ++column) std::copy_n(pixelAt(first), 4, pixelAt(column));
        for (int column = last; column < x + 4 * lastBlock; ++column) {
            std::copy_n(pixelAt(last - 1), 4, pixelAt(column));
        }
        addFourColumns(&sums[16 * size_t(firstBlock)], bytes(*result, row) + 4 * firstBlock, lastBlock - firstBlock);
        std::fill(means, means + firstBlock, means[firstBlock]);
        std::fill(means + lastBlock, means + width, means[lastBlock - 1]);
    }
    return result;
}

namespace {

// The weights add up to 8, so a sum is at most 8 * 255 = 2040. This leaves room for mixColumns()
// to multiply it by 8 again.
[[gnu::noinline]] void mixRows(const Byte* __restrict a, const Byte* __restrict b, Sum shareOfB, Sum* __restrict sums,
                               int count) {
    for (int i = 0; i < count; ++i) sums[i] = Sum(a[i] * Sum(8 - shareOfB) + b[i] * shareOfB);
}

// Interpolates four pixels between each pixel and the next.
[[gnu::noinline]] void mixColumns(const Sum* __restrict sums, Byte* __restrict result, int count) {
    using TwoPixels = Sum __attribute__((vector_size(16)));
    using FourPixels = Byte __attribute__((vector_size(16)));
    // Reads pixels x and x + 1, so the sums must hold one pixel more than count.
    for (int x = 0; x < count; ++x) {
        TwoPixels both;
        std::memcpy(&both, sums + 4 * x, sizeof both);
        TwoPixels a = __builtin_shufflevector(both, both, 0, 1, 2, 3, 0, 1, 2, 3);
        TwoPixels b = __builtin_shufflevector(both, both, 4, 5, 6, 7, 4, 5, 6, 7);
        // Computes the two pixels at 1/8 and 3/8 of the way from a to b. The 32 rounds the later
        // division by 64, which removes both factors of 8. The total is at most 2040 * 8 + 32 =
        // 16352.
        TwoPixels first = a * TwoPixels{7, 7, 7, 7, 5, 5, 5, 5} + b * TwoPixels{1, 1, 1, 1, 3, 3, 3, 3} + 32;
        // Moves both pixels on by half the distance, to 5/8 and 7/8. If b is less than a, the
        // difference wraps around, but so does the addition, and the result is right.
        TwoPixels last = first + 4 * (b - a);
        // Takes the low byte of each 16-bit value. After the shift, the values are at most 255, so
        // the high bytes are zero.
        FourPixels mixed = __builtin_shufflevector(FourPixels(first >> 6), FourPixels(last >> 6), 0, 2, 4, 6, 8, 10, 12,
                                                   14, 16, 18, 20, 22, 24, 26, 28, 30);
        std::memcpy(result + 16 * x, &mixed, sizeof mixed);
    }
}

}  // namespace

Ref<Bitmap> enlarged(const Bitmap& bitmap) {
    // There is one gap fewer than pixels, and each gap yields four pixels. A bitmap with a side of
    // one pixel therefore gives an empty result.
    int width = bitmap.width() - 1, height = bitmap.height() - 1;
    Ref<Bitmap> result = unpainted(4 * width, 4 * height, bitmap.isOpaque());
    std::vector<Sum> sums(4 * size_t(bitmap.width()));
    for (int y = 0; y < result->height(); ++y) {
        // The shares of the lower row are 1, 3, 5 and 7 eighths, symmetric around the middle
        // between the two rows.
        mixRows(bytes(bitmap, y / 4), bytes(bitmap, y / 4 + 1), Sum(2 * (y % 4) + 1), sums.data(), int(sums.size()));
        mixColumns(sums.data(), bytes(*result, y), width);
    }
    return result;
}

void extendEdges(Bitmap& bitmap, int left, int top, int right, int bottom) {
    left = std::max(left, 0), top = std::max(top, 0);
    right = std::min(right, bitmap.width()), bottom = std::min(bottom, bitmap.height());
    if (left >= right || top >= bottom) return;
    // The sides come first, since the rows above and below are then copied in full width,
    // including their corners.
    for (int y = top; y < bottom; ++y) {
        std::uint32_t* row = bitmap.row(y);
        std::fill(row, row + left, row[left]);
        std::fill(row + right, row + bitmap.width(), row[right - 1]);
    }
    for (int y = 0; y < top; ++y) std::copy_n(bitmap.row(top), bitmap.width(), bitmap.row(y));
    for (int y = bottom; y < bitmap.height(); ++y) {
        std::copy_n(bitmap.row(bottom - 1), bitmap.width(), bitmap.row(y));
    }
    bitmap.pixelsChanged();
}

namespace {

// Half the widths of the three box blurs that approximate a Gaussian blur with this standard deviation.
std::array<int, 3> boxes(double radius) {
    // Spreads the rounded sum over the three boxes, so that they differ by at most 1 and add up to
    // it. A radius of 1.5 gives 4.5, rounded to 5, and boxes of 1, 2 and 2.
    int sum = int(std::lround(std::clamp(3 * radius, 0.0, 3.0 * largestBox)));
    return {sum / 3, (sum + 1) / 3, (sum + 2) / 3};
}

// Moves the window of a vertical box blur down by one row, and writes the means of its columns.
[[gnu::noinline]] void slide(const Byte* __restrict entering, const Byte* __restrict leaving, Sum* __restrict sums,
                             Byte* __restrict means, int count, Sum half, Sum reciprocal) {
    for (int i = 0; i < count; ++i) {
        Sum sum = Sum(sums[i] + entering[i] - leaving[i]);
        sums[i] = sum;
        // Multiplies by 65536 / window instead of dividing. For a window of 3, the reciprocal is
        // 21845, and a sum of 765 gives (765 + 1) * 21845 >> 16 = 255.
        means[i] = Byte(Sum((std::uint32_t(Sum(sum + half)) * reciprocal) >> 16));
    }
}

// A vertical box blur. The result lacks the rows for which the box would extend beyond the bitmap.
Ref<Bitmap> blurredDown(const Ref<Bitmap>& bitmap, int half) {
    // Returns the same bitmap, not a copy, so the result must not be modified.
    if (half == 0) return bitmap;
    const Bitmap& from = *bitmap;
    int window = 2 * half + 1, count = 4 * from.width();
    Ref<Bitmap> result = unpainted(from.width(), from.height() - 2 * half, from.isOpaque());
    std::vector<Sum> sums(count);
    std::vector<Byte> nothing(count);
    // Adds all rows of the first window but the last, which slide() adds as its first entering
    // row. The bitmap must have more than 2 * half rows, which blurred() ensures.
    for (int y = 0; y + 1 < window; ++y) addRow(bytes(from, y), 1, sums.data(), count);
    for (int y = 0; y < result->height(); ++y) {
        // No row leaves the first window, so zeros are subtracted.
        const Byte* leaving = y > 0 ? bytes(from, y - 1) : nothing.data();
        slide(bytes(from, y + 2 * half), leaving, sums.data(), bytes(*result, y), count, Sum(half),
              Sum((65536 + half) / window));
    }
    return result;
}

// Goes through the source in strips of a few rows, so that neighboring target pixels are written
// together while their source rows are still cached.
Ref<Bitmap> transposed(const Bitmap& from) {
    constexpr int tile = 8;  // number of rows that fit into the processor's cache
    Ref<Bitmap> result = unpainted(from.height(), from.width(), from.isOpaque());
    for (int top = 0; top < from.height(); top += tile) {
        int bottom = std::min(top + tile, from.height());
        for (int x = 0; x < from.width(); ++x) {
            std::uint32_t* target = result->row(x);
            for (int y = top; y < bottom; ++y) target[y] = from.row(y)[x];
        }
    }
    return result;
}

}  // namespace

int blurReach(double radius) {
    auto [a, b, c] = boxes(radius);
    return a + b + c;
}

Ref<Bitmap> blurred(const Ref<Bitmap>& bitmap, double radius) {
    int reach = blurReach(radius);
    if (reach == 0) return bitmap;
    // Nothing would remain after removing the reach on both sides, and blurredDown() would read
    // beyond the bitmap.
    if (bitmap->width() <= 2 * reach || bitmap->height() <= 2 * reach) return make<Bitmap>(0, 0);
    auto [a, b, c] = boxes(radius);
    auto down = [&](const Ref<Bitmap>& from) { return blurredDown(blurredDown(blurredDown(from, a), b), c); };
    // Blurs horizontally by transposing, blurring down again and transposing back, so that slide()
    // can always work on whole rows.
    return transposed(*down(transposed(*down(bitmap))));
}

namespace {

struct Premultiplied {
    float red, green, blue, alpha;  // 0…255
};

Premultiplied unpacked(std::uint32_t pixel) {
    return {float(int(pixel >> 16 & 255)), float(int(pixel >> 8 & 255)), float(int(pixel & 255)),
            float(int(pixel >> 24))};
}

// Limits the components to the alpha, as premultiplied pixels require.
std::uint32_t packed(const Premultiplied& color) {
    auto byte = [&](float component) {
        // Negative components become 0. With an alpha of 100, a component of 130 becomes 100.
        float positive = component > 0 ? component : 0;
        return std::uint32_t(int((positive < color.alpha ? positive : color.alpha) + 0.5f));
    };
    return byte(color.alpha) << 24 | byte(color.red) << 16 | byte(color.green) << 8 | byte(color.blue);
}

// The weights add up to 1, so gray keeps its value. For a premultiplied color, the result is
// premultiplied too.
float luminance(const Premultiplied& color) {
    return 0.2126f * color.red + 0.7152f * color.green + 0.0722f * color.blue;
}

template <class Change>
[[gnu::noinline]] void changeRow(const std::uint32_t* __restrict from, std::uint32_t* __restrict to, int count,
                                 std::uint32_t alwaysSet, Change change) {
    for (int x = 0; x < count; ++x) to[x] = change(from[x] | alwaysSet);
}

template <class Change>
Ref<Bitmap> changed(const Bitmap& bitmap, Bitmap::Format format, Change change) {
    Ref<Bitmap> result = unpainted(bitmap.width(), bitmap.height(), format == Bitmap::Format::opaque);
    std::uint32_t alpha = bitmap.isOpaque() ? 0xff000000 : 0;  // the alpha byte of opaque bitmaps is undefined
    for (int y = 0; y < bitmap.height(); ++y) {
        changeRow(bitmap.row(y), result->row(y), bitmap.width(), alpha, change);
    }
    return result;
}

template <class Change>
Ref<Bitmap> changed(const Bitmap& bitmap, Change change) {
    return changed(bitmap, bitmap.isOpaque() ? Bitmap::Format::opaque : Bitmap::Format::transparent, change);
}

}  // namespace

Ref<Bitmap> saturated(const Bitmap& bitmap, double saturation) {
    return changed(bitmap, [by = float(saturation)](std::uint32_t pixel) {
        Premultiplied color = unpacked(pixel);
        float gray = luminance(color);
        // A saturation of 0 gives gray, 1 changes nothing, and more moves the components further
        // from gray, until packed() limits them.
        auto away = [&](float component) { return gray + by * (component - gray); };
        return packed({away(color.red), away(color.green), away(color.blue), color.alpha});
    });
}

// Only the alpha of the source matters, so the 256 possible results are computed in advance. A
// color with an alpha of 0.5 and a red of 1 turns a coverage of 200 into an alpha and a red of
// 100.
Ref<Bitmap> colored(const Bitmap& bitmap, const Color& color) {
    std::array<std::uint32_t, 256> byCoverage;
    for (int coverage = 0; coverage < 256; ++coverage) {
        float alpha = float(std::clamp(color.alpha, 0.0, 1.0) * coverage);
        byCoverage[coverage] =
            packed({float(color.red) * alpha, float(color.green) * alpha, float(color.blue) * alpha, alpha});
    }
    return changed(bitmap, Bitmap::Format::transparent, [&](std::uint32_t pixel) { return byCoverage[pixel >> 24]; });
}

Ref<Bitmap> turned(const Bitmap& bitmap, int quartersClockwise, bool mirrored) {
    bool isSideways = quartersClockwise & 1;
    Ref<Bitmap> result =
        sameKind(bitmap, isSideways ? bitmap.height() : bitmap.width(), isSideways ? bitmap.width() : bitmap.height());
    // The step in the source for each pixel to the right in the result, by quartersClockwise. The step for each pixel
    // downwards is the previous entry.
    struct Step {
        int x, y;
    };
    constexpr std::array<Step, 4> steps{{{1, 0}, {0, -1}, {-1, 0}, {0, 1}}};
    // The mask also accepts negative turns: -1 becomes 3. For one quarter, right is {0, -1} and
    // down is {1, 0}, so the result starts at the bottom left of the source.
    Step right = steps[quartersClockwise & 3], down = steps[(quartersClockwise + 3) & 3];
    int startX = right.x + down.x < 0 ? bitmap.width() - 1 : 0;
    int startY = right.y + down.y < 0 ? bitmap.height() - 1 : 0;
    // Mirrors the result after turning: each row starts at its former right end and runs
    // backwards.
    if (mirrored) {
        startX += right.x * (result->width() - 1);
        startY += right.y * (result->width() - 1);
        right = {-right.x, -right.y};
    }
    for (int y = 0; y < result->height(); ++y) {
        std::uint32_t* row = result->row(y);
        int sourceX = startX + y * down.x, sourceY = startY + y * down.y;
        for (int x = 0; x < result->width(); ++x) row[x] = bitmap.row(sourceY + x * right.y)[sourceX + x * right.x];
    }
    return result;
}

Ref<Bitmap> inverted(const Bitmap& bitmap) {
    return changed(bitmap, [](std::uint32_t pixel) {
        Premultiplied color = unpacked(pixel);
        // Subtracts from the alpha instead of 255, since components are premultiplied: with an
        // alpha of 200, a red of 50 becomes 150.
        return packed({color.alpha - color.red, color.alpha - color.green, color.alpha - color.blue, color.alpha});
    });
}

Ref<Bitmap> brightened(const Bitmap& bitmap, double by) {
    return changed(bitmap, [by = float(by)](std::uint32_t pixel) {
        Premultiplied color = unpacked(pixel);
        // Scaled by the alpha to match the premultiplied components, so transparent pixels stay
        // transparent. A negative value darkens.
        float more = by * color.alpha;
        return packed({color.red + more, color.green + more, color.blue + more, color.alpha});
    });
}

Ref<Bitmap> luminanceAsAlpha(const Bitmap& bitmap) {
    return changed(bitmap, Bitmap::Format::transparent, [](std::uint32_t pixel) {
        float light = luminance(unpacked(pixel));
        return packed({light, light, light, light});
    });
}

}  // namespace ui
