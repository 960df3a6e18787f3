/*
 * Exercises images and the bitmaps beneath them, from construction through rendering to files and
 * back. Small bitmaps are built from pixel values, drawn through an image, and read back as a flat
 * list for comparison, while named images come from the framework bundle and its cache. Decoding
 * is tested with tiny files embedded as hex text and with damaged or oversized variants, which
 * must give null. File reading is also run on several threads at once.
 */
#include "platform/graphics/Image.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <thread>

#include "platform/base/Bundle.h"
#include "platform/base/Fatal.h"

namespace ui {
namespace {

constexpr std::uint32_t red = 0xffff0000, green = 0xff00ff00, blue = 0xff0000ff;

// Fills the bitmap row by row: with a width of 2, index 3 lands in row 1, column 1. The number of
// pixels must be a multiple of the width, since the height is their quotient. pixelsChanged()
// follows because the rows were written directly.
Ref<Bitmap> bitmap(int width, std::vector<std::uint32_t> pixels) {
    auto result = make<Bitmap>(width, int(pixels.size()) / width);
    for (size_t i = 0; i < pixels.size(); ++i) result->row(int(i) / width)[i % width] = pixels[i];
    result->pixelsChanged();
    return result;
}

// Goes through row() for each line, so it makes no assumption about how rows follow one another in
// memory.
std::vector<std::uint32_t> pixels(const Bitmap& bitmap) {
    std::vector<std::uint32_t> result;
    for (int y = 0; y < bitmap.height(); ++y) {
        result.insert(result.end(), bitmap.row(y), bitmap.row(y) + bitmap.width());
    }
    return result;
}

TEST(Image, RotatesItsBitmap) {
    const Ref<Bitmap> wide = bitmap(3, {red, green, blue});
    using enum Image::Orientation;
    const struct {
        Image::Orientation orientation;
        Size size;
        std::vector<std::uint32_t> shown;
    } cases[] = {{up, {3, 1}, {red, green, blue}},
                 {down, {3, 1}, {blue, green, red}},
                 {left, {1, 3}, {blue, green, red}},
                 {right, {1, 3}, {red, green, blue}}};
    // A quarter turn swaps width and height. With left, the right end of the strip comes to the
    // top, so blue is read first; with right, the left end does, so red is.
    for (const auto& [orientation, size, shown] : cases) {
        auto image = make<Image>(wide, 1, orientation);
        EXPECT_EQ(image->size(), size) << int(orientation);
        EXPECT_EQ(pixels(*image->rendered(size, 1)), shown) << int(orientation);
    }
    auto rotated = make<Image>(wide)->withOrientation(left);
    // The two images are separate objects, so sameAs() has to compare what they show and not their
    // identity.
    EXPECT_TRUE(rotated->sameAs(*make<Image>(wide, 1, left)));
    EXPECT_FALSE(rotated->sameAs(*make<Image>(wide)));
    EXPECT_EQ(pixels(*make<Image>(wide)->mirrored()->rendered({3, 1}, 1)), (std::vector{blue, green, red}));
}

TEST(Image, ATintKeepsTheAlpha) {
    // The pixels are opaque, about half transparent and clear. At scale 2 they measure 1.5 × 0.5
    // points, so rendering at scale 2 gives the same three pixels again.
    auto image = make<Image>(bitmap(3, {0xff123456, 0x80402010, 0}), 2);
    // tinted() fixes the color in advance, while a template takes it from the last argument of
    // rendered(). Both ways must look the same.
    for (const Ref<Image>& tinted : {image->tinted(Color::tintBlue()), image->asTemplate()}) {
        const Ref<Bitmap> shown = tinted->rendered(image->size(), 2, Color::tintBlue());
        EXPECT_EQ(shown->color(0, 0), Color::tintBlue());
        EXPECT_NEAR(shown->color(1, 0).alpha, 128 / 255.0, 1e-9);
        EXPECT_NEAR(shown->color(1, 0).green, Color::tintBlue().green, 0.01);
        EXPECT_EQ(shown->color(2, 0), Color::clear());
        EXPECT_EQ(tinted->size(), image->size());
        EXPECT_EQ(tinted->scale(), 2);
    }
}

TEST(Image, ShrinksToTheMeanOfAllPixels) {
    auto chequered = make<Bitmap>(300, 300, Bitmap::Format::opaque);
    for (int y = 0; y < 300; ++y) {
        // Neighbouring pixels alternate between black and white, so picking single pixels would
        // give 0 or 255. Only averaging comes near the mean of 127.
        for (int x = 0; x < 300; ++x) chequered->row(y)[x] = (x + y) % 2 ? 0xffffffff : 0xff000000;
    }
    for (int side : {1, 7, 60, 128}) {
        const Ref<Bitmap> small = make<Image>(chequered)->rendered(Size(side, side), 1);
        ASSERT_EQ(small->width(), side);
        // The tolerance is wider at 128 because a target pixel then covers just 300 / 128 ≈ 2.3
        // source pixels per side, and the black and white shares no longer balance out.
        for (std::uint32_t pixel : pixels(*small)) ASSERT_NEAR(pixel & 255, 127, side > 100 ? 25 : 6) << side;
    }
}

TEST(Image, IsPlacedByItsContentMode) {
    const Rect area(10, 10, 100, 50);
    // For the 20 × 20 image, fitting uses the smaller factor, 50 / 20 = 2.5, and centers the 50
    // wide result at 10 + (100 - 50) / 2 = 35. Filling uses the larger one, 5, and overlaps the
    // area above and below: 10 + (50 - 100) / 2 = -15. A value outside the enumeration fills the
    // area.
    const struct {
        ContentMode mode;
        Rect frame;
    } cases[] = {{ContentMode::scaleToFill, area},
                 {ContentMode::aspectFit, {35, 10, 50, 50}},
                 {ContentMode::aspectFill, {10, -15, 100, 100}},
                 {ContentMode::center, {50, 25, 20, 20}},
                 {ContentMode::bottomRight, {90, 40, 20, 20}},
                 {ContentMode::top, {50, 10, 20, 20}},
                 {ContentMode(99), area}};
    for (const auto& [mode, frame] : cases) EXPECT_EQ(placement(mode, {20, 20}, area), frame) << int(mode);
    // An empty size has no aspect ratio to keep, so the whole area is returned.
    EXPECT_EQ(placement(ContentMode::aspectFit, {}, area), area);
}

TEST(Image, NamesFindOnlyImagesOfTheBundle) {
    const Bundle& bundle = Bundle::framework();
    const Ref<Image> chevron = Image::required("Chevron", bundle);
    EXPECT_EQ(chevron->name(), "Chevron");
    // Asking again gives the same object, not an equal copy.
    EXPECT_EQ(Image::named("Chevron", bundle), chevron);
    // The image has no bitmap, yet it can be rendered at the requested scale: its width in pixels
    // is the width in points times 3, rounded.
    EXPECT_FALSE(chevron->bitmap());
    EXPECT_EQ(chevron->rendered(chevron->size(), 3)->width(), std::round(chevron->size().width * 3));
    // A name is not a path. Empty names, unknown names and names with folders in them give null.
    for (const char* name : {"", "Unknown", "../images/Chevron", "/etc/passwd"}) {
        EXPECT_FALSE(Image::named(name, bundle)) << name;
    }
    // The guard has to be in place before the call, so that the fatal error arrives as an
    // exception that the test can catch.
    FatalGuard guard;
    EXPECT_THROW(Image::required("Unknown", bundle), FatalError);
}

TEST(Image, NamedImagesStayCachedWhileTheyAreInUse) {
    const Bundle& bundle = Bundle::framework();
    const Ref<Image> used = Image::required("Chevron", bundle);
    // Just the tinted copy is held here. It shares the drawing of the named image, and that alone
    // must keep the drawing from being released.
    const Ref<Image> copy = Image::required("adTransparencyButton", bundle)->tinted(Color::tintRed());
    // The weak reference doesn't keep the image alive, so a successful lock() on the next line
    // shows that the cache does.
    Weak<Image> unused = Image::required("AccountGlyph", bundle);
    ASSERT_TRUE(unused.lock());
    // The second round shows that releasing again doesn't drop images that survived the first
    // time.
    for (int time = 0; time < 2; ++time) {
        Image::releaseUnused();
        EXPECT_FALSE(unused.lock());
        EXPECT_EQ(Image::named("Chevron", bundle), used);
        EXPECT_EQ(Image::named("adTransparencyButton", bundle)->content().drawing, copy->content().drawing);
    }
}

TEST(Image, OnlyThePartBetweenTheCapsIsStretched) {
    const Ref<Image> plate = Image::required("adTransparencyButton", Bundle::framework());
    ASSERT_NE(plate->capInsets(), EdgeInsets());
    const Ref<Bitmap> natural = plate->rendered(plate->size(), 2), wide = plate->rendered({200, 30}, 2);
    ASSERT_EQ(wide->width(), 400);
    // Insets are in points and the bitmaps have scale 2, hence the factor. The top corners are
    // compared pixel by pixel, counting inwards from both sides: at x = 0 the last column, 399,
    // must match the last column of the natural size.
    for (int y = 0; y < plate->capInsets().top * 2; ++y) {
        for (int x = 0; x < plate->capInsets().left * 2; ++x) {
            EXPECT_EQ(wide->color(x, y), natural->color(x, y));
            EXPECT_EQ(wide->color(399 - x, y), natural->color(natural->width() - 1 - x, y));
        }
    }
}

// Bitmaps reuse the memory of released bitmaps, which must be cleared.
TEST(Bitmap, IsInitiallyClear) {
    // The sides jump between close and distant sizes in both formats. Each bitmap is left entirely
    // white, so memory that is reused without clearing shows up as a pixel other than 0.
    for (int side : {200, 190, 198, 10, 200, 10, 700, 600, 700}) {
        for (auto format : {Bitmap::Format::transparent, Bitmap::Format::opaque}) {
            auto bitmap = make<Bitmap>(side, side, format);
            for (int y = 0; y < side; ++y) {
                ASSERT_TRUE(std::all_of(bitmap->row(y), bitmap->row(y) + side, [](auto pixel) { return pixel == 0; }));
                std::fill_n(bitmap->row(y), side, 0xffffffff);
            }
        }
    }
    EXPECT_EQ(make<Bitmap>(1 << 20, 1 << 20)->width(), 0);  // too large
}

TEST(Bitmap, CanBeWrittenToAFileAndReadAgain) {
    const std::string file = testing::TempDir() + "graphics_bitmap.png";
    // Writes the bitmap, reads the file back as one string and deletes it before returning, so
    // that the next call starts without a file.
    auto written = [&](const Bitmap& bitmap) {
        EXPECT_TRUE(bitmap.writePng(file));
        std::stringstream bytes;
        bytes << std::ifstream(file).rdbuf();
        std::filesystem::remove(file);
        return bytes.str();
    };
    const std::string bytes = written(*bitmap(2, {red, 0x80008000, green, blue}));
    const Ref<Bitmap> read = Bitmap::read(bytes);
    ASSERT_TRUE(read);
    EXPECT_EQ(pixels(*read), (std::vector<std::uint32_t>{red, 0x80008000, green, blue}));
    // The crop is clipped to the 2 × 2 bitmap, which leaves column 1 of both rows. Starting at x =
    // 2 nothing is left, and the result is null.
    EXPECT_EQ(pixels(*read->cropped({1, 0, 5, 5})), (std::vector<std::uint32_t>{0x80008000, blue}));
    EXPECT_FALSE(read->cropped({2, 0, 5, 5}));

    auto opaque = make<Bitmap>(3, 2, Bitmap::Format::opaque);
    for (int y = 0; y < 2; ++y) std::ranges::copy(std::array{red, green, blue}, opaque->row(y));
    const Ref<Bitmap> readOpaque = Bitmap::read(written(*opaque));
    ASSERT_TRUE(readOpaque);
    EXPECT_TRUE(readOpaque->isOpaque());
    EXPECT_EQ(pixels(*readOpaque), pixels(*opaque));

    // A PNG ends with a chunk of 12 bytes, so the last length removes exactly that. A file that is
    // cut off must give null, not a partly filled bitmap.
    for (size_t length : {size_t(0), size_t(50), bytes.size() - 12}) {
        EXPECT_FALSE(Bitmap::read(bytes.substr(0, length))) << length;
    }
    EXPECT_FALSE(Bitmap::read({}));
    EXPECT_FALSE(Bitmap::read("no image at all"));
    EXPECT_FALSE(make<Bitmap>(1, 1)->writePng("/no/such/folder/a.png"));
}

// Turns pairs of hex digits into bytes. A single digit left at the end is ignored, and std::stoi
// throws if a pair doesn't begin with a hex digit.
std::string bytes(std::string_view hex) {
    std::string result;
    for (; hex.size() > 1; hex.remove_prefix(2)) result += char(std::stoi(std::string(hex.substr(0, 2)), nullptr, 16));
    return result;
}

// 16 × 8 pixels, black on the left and white on the right.
const std::string jpeg = bytes(
    "ffd8ffe000104a46494600010100000100010000ffdb0043000302020302020303030304030304050805050404050a070706080c"
    "0a0c0c0b0a0b0b0d0e12100d0e110e0b0b1016101113141515150c0f171816141812141514ffc0000b080008001001011100ffc4"
    "00150001010000000000000000000000000000090affc40014100100000000000000000000000000000000ffda0008010100003f"
    "002a9550ffd9");
const std::string redAndBlueGif =
    bytes("47494638396102000100f00000ff00000000ff21f90400000000002c0000000002000100000202440a003b");

// The same JPEG from a camera that was rotated.
std::string rotatedJpeg(char orientation) {
    std::string mark = bytes("ffe100224578696600004d4d002a00000008000101120003000000010000000000000000");
    mark[29] = orientation;
    // The block goes behind the first two bytes, the marker that opens a JPEG. The string is
    // copied because insert() would otherwise change the shared constant.
    return std::string(jpeg).insert(2, mark);
}

TEST(Bitmap, ReadsCommonImageFormats) {
    const struct {
        std::string bytes;
        int width, height;
        // The test also reads the point opposite this one through the center, which must be dark.
        // For (12, 4) in 16 × 8 pixels that is (3, 3).
        Point light;  // a position in the white half
    } covers[] = {{jpeg, 16, 8, {12, 4}},
                  {rotatedJpeg(3), 16, 8, {4, 4}},
                  {rotatedJpeg(6), 8, 16, {4, 12}},
                  {rotatedJpeg(8), 8, 16, {4, 4}}};
    auto readAll = [&] {
        const Ref<Bitmap> gif = Bitmap::read(redAndBlueGif);
        ASSERT_TRUE(gif);
        EXPECT_EQ(pixels(*gif), (std::vector{red, blue}));
        // Orientations 6 and 8 swap width and height, so a correct reader returns upright pixels
        // and not just the stored ones.
        for (const auto& [bytes, width, height, light] : covers) {
            const Ref<Bitmap> read = Bitmap::read(bytes);
            ASSERT_TRUE(read);
            EXPECT_EQ(read->width(), width);
            EXPECT_EQ(read->height(), height);
            EXPECT_GT(read->color(int(light.x), int(light.y)).red, 0.9);
            EXPECT_LT(read->color(width - 1 - int(light.x), height - 1 - int(light.y)).red, 0.1);
        }
    };
    // Four threads decode the same data at once to show that reading shares no state that they
    // could spoil. Clearing the vector joins them, so they have finished with the locals they
    // refer to before the test goes on.
    std::vector<std::jthread> workers(4);
    for (auto& worker : workers) worker = std::jthread(readAll);
    workers.clear();

    EXPECT_FALSE(Bitmap::read(jpeg.substr(0, 100)));
    std::string large = redAndBlueGif;
    // GIF stores sizes as 16 bits with the low byte first, so this claims a width of 65535 at a
    // height of 1. The next replacement claims 32767 for both. Such sizes must be refused although
    // the files are tiny.
    large.replace(6, 2, "\xff\xff");  // its width
    EXPECT_FALSE(Bitmap::read(large));
    large.replace(6, 4, "\xff\x7f\xff\x7f");
    EXPECT_FALSE(Bitmap::read(large));
    auto drawing = [](const std::string& side) {
        return "<svg xmlns='http://www.w3.org/2000/svg' width='" + side + "' height='" + side + "'/>";
    };
    // Drawings have no stored pixels, so their declared size has to be limited as well.
    EXPECT_TRUE(Bitmap::read(drawing("10")));
    EXPECT_FALSE(Bitmap::read(drawing("10001")));
}

}  // namespace
}  // namespace ui
