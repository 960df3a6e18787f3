#include "quellan/views/DiagnosticBackdrop.h"

#include "kit/base/VLKLog.h"
#include "platform/graphics/Screen.h"
#include "quellan/views/DiagnosticImageGenerator.h"

namespace quellan {

namespace {

constexpr double brightness = -0.01;  // slightly darker than the white background

}  // namespace

void DiagnosticBackdrop::loadIfNeeded() {
    ui::Size size = DiagnosticImageGenerator::diagnosticImageSize();
    if (isLoading_ || (image() && size == loadedSize_)) return;
    isLoading_ = true;
    loadedSize_ = size;
    Promise<Ref<ui::Image>> promise;
    double scale = ui::Screen::main().scale();
    ui::WorkerQueue::global()->async(
        [=] { DiagnosticImageGenerator::makeDiagnosticImage(promise, size, scale, brightness); });
    promise.then(
        [self = Weak<DiagnosticBackdrop>(this)](const Ref<ui::Image>& image) {
            auto backdrop = self.lock();
            if (!backdrop) return;
            backdrop->isLoading_ = false;
            backdrop->setImage(image);
            backdrop->place();
        },
        [self = Weak<DiagnosticBackdrop>(this)](const Ref<ui::Error>& error) {
            // Not an error if no user is signed in.
            bool isExpected = error->description() == DiagnosticImageGenerator::noClientIdentifier;
            VLKLogOnce("Could not make diagnostic image, reason: " + error->description(),
                       isExpected ? LogType::debug : LogType::error);
            if (auto backdrop = self.lock()) backdrop->isLoading_ = false;
        });
}

void DiagnosticBackdrop::place() {
    if (!superview()) return;
    if (image()) loadIfNeeded();
    ui::Rect area = superview()->safeAreaFrame();
    ui::Size size = sizeThatFits(area.size());
    setFrame({area.midX() - size.width / 2, area.y, size.width, size.height});
}

}  // namespace quellan
