#include "quellan/views/DiagnosticImageGenerator.h"

#include "platform/base/Text.h"
#include "platform/graphics/ImageFilters.h"
#include "platform/graphics/Screen.h"
#include "platform/services/StoreAccount.h"

namespace quellan {

namespace {

// Applies filters one after the other. After a failure, further filters are skipped.
class FilterChain {
public:
    const Ref<ui::FilterImage>& image() const { return image_; }
    const Ref<ui::Error>& error() const { return error_; }

    void apply(ui::Filter filter, ui::FilterInput input) {
        if (error_) return;
        input.image = image_;
        auto& filters = ui::ImageFilters::shared();
        image_ = filters.apply(filter, input);
        if (!image_) fail((filters.has(filter) ? "noOutputImageFromFilter " : "filterNotAvailable ") + name(filter));
    }
    void fail(std::string reason) { error_ = make<ui::Error>(std::move(reason)); }

private:
    static std::string name(ui::Filter filter) { return ui::name(filter); }

    Ref<ui::FilterImage> image_;
    Ref<ui::Error> error_;
};

std::optional<std::string> clientIdentifier() {
    return ui::MainQueue::call([]() -> std::optional<std::string> {
        const auto& account = ui::AccountStore::shared().activeAccount();
        int64_t userId = account && account->identifier ? *account->identifier : ui::CookieStorage::nobody;
        auto cookies = ui::CookieStorage::shared().cookies(userId);
        if (!cookies) return {};
        auto found = std::ranges::find(*cookies, "xp_ci", &ui::CookieStorage::Cookie::name);
        return found == cookies->end() ? std::nullopt : std::optional(found->value);
    });
}

FilterChain makeCode(ui::Size size, double scale, double brightness) {
    FilterChain chain;
    if (auto identifier = clientIdentifier()) {
        chain.apply(ui::Filter::qrCode, {.bytes = ui::latin1(*identifier)});
    } else {
        chain.fail(DiagnosticImageGenerator::noClientIdentifier);
    }
    if (chain.error()) return chain;

    ui::Size code = chain.image()->extent().size();
    if (size.width < code.width || size.height < code.height) chain.fail("contentTooLarge");

    chain.apply(ui::Filter::invertColors, {});
    chain.apply(ui::Filter::luminanceToAlpha, {});
    chain.apply(ui::Filter::brightness, {.x = brightness});
    chain.apply(ui::Filter::scale, {.x = size.width * scale / code.width, .y = size.height * scale / code.height});
    return chain;
}

}  // namespace

ui::Size DiagnosticImageGenerator::diagnosticImageSize() {
    const ui::Screen& screen = ui::Screen::main();
    double scale = screen.displayScale() > 0 ? screen.displayScale() : screen.scale();
    double side = std::floor(screen.referenceBounds().height * (100.0 / 667) * scale) / scale;
    return {side, side};
}

void DiagnosticImageGenerator::makeDiagnosticImage(const Promise<Ref<ui::Image>>& promise, ui::Size size, double scale,
                                                   double brightness) {
    FilterChain chain = makeCode(size, scale, brightness);
    if (chain.error()) {
        promise.reject(chain.error());
    } else {
        promise.resolve(chain.image()->image(scale));
    }
}

}  // namespace quellan
