/*
 * Makes diagnostic images and reads their code back, which has to be the client identifier from
 * the cookies of the active account, or takes the error when no image can be made. A worker queue
 * does the work, and the main queue is run until the promise settles. Another test checks the side
 * of the image against the screen.
 */
#include "platform/graphics/Canvas.h"
#include "platform/graphics/ImageFilters.h"
#include "platform/graphics/PixelLoops.h"
#include "platform/services/StoreAccount.h"
#include "quellan/views/DiagnosticImageGenerator.h"
#include "tests/support/CodeReader.h"
#include "tests/support/WindowTest.h"

namespace quellan {
namespace {

using ui::CookieStorage;

class DiagnosticImageTest : public ui::WindowTest {
protected:
    // Accounts, cookies, filters and the screen are shared by the process, so changes would reach
    // the next test.
    ~DiagnosticImageTest() override {
        ui::AccountStore::shared().setActiveAccount({});
        CookieStorage::shared().setCookies(CookieStorage::nobody, {});
        ui::ImageFilters::shared().reset();
        ui::Screen::main().setScale(2);
        ui::Screen::main().setDisplayScale({});
    }

    // Creates a diagnostic image like the shields do. Returns the text of its code, or the error.
    std::string code(ui::Size size = {100, 100}) {
        Promise<Ref<ui::Image>> promise;
        ui::WorkerQueue::global()->async(
            [=] { DiagnosticImageGenerator::makeDiagnosticImage(promise, size, 2, -0.01); });
        // Stays as a marker until a handler replaces it. The handlers refer to locals of this
        // function, which is why it must not return earlier.
        std::string text = "pending";
        promise.then(
            [&](const Ref<ui::Image>& image) {
                EXPECT_EQ(image->size(), size);
                auto onBlack = make<ui::Bitmap>(200, 200, ui::Bitmap::Format::opaque);
                ui::Canvas canvas(onBlack, 2);
                canvas.draw(*image, {{}, size});
                text = ui::readCode(*ui::inverted(*onBlack));
            },
            [&](const Ref<ui::Error>& error) { text = error->description(); });
        while (text == "pending") ui::MainQueue::runFor(0.01);
        return text;
    }
};

TEST_F(DiagnosticImageTest, TheCodeContainsTheClientIdentifier) {
    auto& storage = CookieStorage::shared();
    EXPECT_EQ(code(), "noClientIdentifier");
    // The name must match in case, and the first match wins.
    storage.setCookies(CookieStorage::nobody, {{"XP_CI", "other"}, {"xp_ci", "3z2MSpXsz5"}, {"xp_ci", "later"}});
    EXPECT_EQ(code(), "3z2MSpXsz5");

    // With an account signed in, the cookies of nobody no longer count.
    ui::AccountStore::shared().setActiveAccount(ui::StoreAccount{7});
    EXPECT_EQ(code(), "noClientIdentifier");
    storage.setCookies(7, {{"xp_ci", "of seven"}});
    EXPECT_EQ(code(), "of seven");
    EXPECT_EQ(code({28, 100}), "contentTooLarge");

    ui::ImageFilters::shared().replace(ui::Filter::brightness, {});
    EXPECT_EQ(code(), "filterNotAvailable brightness");
}

TEST_F(DiagnosticImageTest, TheImageGrowsWithTheScreen) {
    // The side is 100 * height / 667, brought to whole pixels: 736 gives 110.3 points or 331
    // pixels at a scale of 3. A display scale of 0 counts as none.
    struct {
        double height, scale;
        std::optional<double> displayScale;
        double side;
    } cases[] = {{667, 2, {}, 100}, {736, 3, {}, 331 / 3.0}, {1024, 2, {}, 153.5}, {667, 2, 0, 100}};
    for (auto [height, scale, displayScale, side] : cases) {
        ui::Screen::main().setBounds({0, 0, 300, height});
        ui::Screen::main().setScale(scale);
        ui::Screen::main().setDisplayScale(displayScale);
        EXPECT_EQ(DiagnosticImageGenerator::diagnosticImageSize(), ui::Size(side, side)) << height;
    }
}

}  // namespace
}  // namespace quellan
