/*
 * Runs the shared image filters singly and in chains, and judges them by the extent, pixels or
 * readable text of the result. A filter that cannot deliver returns a null reference, so most
 * steps end in a check for null. Filters can be replaced or removed at run time, and as the
 * registry is shared, the fixture resets it after each test.
 */
#include "platform/graphics/ImageFilters.h"

#include <gtest/gtest.h>

#include "tests/support/CodeReader.h"

namespace ui {
namespace {

class ImageFiltersTest : public testing::Test {
protected:
    ~ImageFiltersTest() override { filters.reset(); }

    Ref<FilterImage> code(std::string bytes) { return filters.apply(Filter::qrCode, {.bytes = std::move(bytes)}); }

    ImageFilters& filters = ImageFilters::shared();
};

TEST_F(ImageFiltersTest, CodesCanBeScanned) {
    for (const std::string& text : {std::string("z:12345678901234"), std::string(1200, 'x')}) {
        const Ref<FilterImage> image = code(text);
        ASSERT_TRUE(image);
        // A factor of 3.5 puts module edges between pixels, so the code must stay readable when it
        // is not enlarged by a whole number.
        const Size size{image->extent().width * 3.5, image->extent().height * 3.5};
        EXPECT_EQ(readCode(*image->image(1)->rendered(size, 1)), text);
    }
    // 21 modules plus 4 on both sides make 29.
    EXPECT_EQ(code("1234567")->extent(), Rect(0, 0, 29, 29));  // the smallest version, with a quiet zone of 4
    EXPECT_FALSE(code(std::string(1300, 'x')));
    EXPECT_FALSE(code(""));
}

// The loading and error pages show codes with almost white modules on a transparent background.
TEST_F(ImageFiltersTest, FiltersCanBeChained) {
    Ref<FilterImage> image = code("1234567");
    // Inverting makes the modules white and the background black. Luminance then becomes alpha,
    // which clears the background, and the brightness step lowers white from 1 to 0.99. The scale
    // is given per axis, 2 across and 3 down.
    image = filters.apply(Filter::invertColors, {.image = image});
    image = filters.apply(Filter::luminanceToAlpha, {.image = image});
    image = filters.apply(Filter::brightness, {.image = image, .x = -0.01});
    image = filters.apply(Filter::scale, {.image = image, .x = 58 / 29.0, .y = 87 / 29.0});
    ASSERT_TRUE(image);
    EXPECT_EQ(image->extent(), Rect(0, 0, 58, 87));
    EXPECT_EQ(image->image(2)->size(), Size(29, 43.5));
    const Ref<Bitmap> bitmap = image->bitmap();
    EXPECT_EQ(bitmap->color(0, 0), Color::clear());
    // Pixel (8, 12) belongs to module (8 / 2, 12 / 3) = (4, 4), the first one inside the quiet
    // zone and the dark corner of a finder pattern.
    EXPECT_NEAR(bitmap->color(8, 12).red, 0.99, 0.005);
    EXPECT_EQ(bitmap->color(8, 12).alpha, 1);
}

TEST_F(ImageFiltersTest, PixelsAreComputedWhenTheImageIsDrawn) {
    int count = 0;
    auto source = make<FilterImage>(Size(4, 4), [&] {
        ++count;
        return make<Bitmap>(4, 4);
    });
    // Neither applying the filter nor asking for the image may run the source's function. It runs
    // once, when the image is rendered.
    const Ref<Image> image = filters.apply(Filter::invertColors, {.image = source})->image(1);
    EXPECT_EQ(count, 0);
    image->rendered({4, 4}, 1);
    EXPECT_EQ(count, 1);
}

TEST_F(ImageFiltersTest, FiltersCanBeRemoved) {
    EXPECT_FALSE(filters.apply(Filter::scale, {}));  // without an image
    // A filter that returns null still counts as present, whereas an empty function removes the
    // entry. Callers get null in both cases, so has() is what tells them apart.
    filters.replace(Filter::qrCode, [](const FilterInput&) { return Ref<FilterImage>(); });
    EXPECT_TRUE(filters.has(Filter::qrCode));
    EXPECT_FALSE(code("1234567"));
    filters.replace(Filter::qrCode, {});
    EXPECT_FALSE(filters.has(Filter::qrCode));
    EXPECT_FALSE(code("1234567"));
    filters.reset();
    EXPECT_TRUE(code("1234567"));
}

}  // namespace
}  // namespace ui
