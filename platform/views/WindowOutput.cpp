/*
 * Puts the drawn picture on the desktop through SDL, in one of two ways. make() picks the way by
 * video driver: x11 gets a software surface that receives just the changed rectangles, other
 * drivers get a texture that is updated in part and presented as a whole frame. Both read the
 * Bitmap's memory directly, with the same pixel format and row length.
 */
#include "platform/views/WindowOutput.h"

#include <SDL.h>

namespace ui {

namespace {

SDL_Rect toPlace(const Rect& area) { return {int(area.x), int(area.y), int(area.width), int(area.height)}; }

// The distance between two rows rather than width times pixel size, so that padding at the end of
// a row is counted.
int bytesInRow(Bitmap& picture) { return int((picture.row(1) - picture.row(0)) * sizeof(*picture.row(0))); }

// Copies only the changed areas, without a GPU. The fastest output on computers without a GPU.
class SurfaceOutput : public WindowOutput {
public:
    explicit SurfaceOutput(SDL_Window& window) : window_(window) {
        // SDL reads the hint when it creates the window surface, so it must be set before the
        // first show().
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
    }

    Size sizeInPixels() const override {
        int width, height;
        SDL_GetWindowSize(&window_, &width, &height);
        return {double(width), double(height)};
    }

    void show(Bitmap& picture, const std::vector<Rect>& changes) override {
        // Asked for on every call, because SDL invalidates the surface when the window is resized.
        SDL_Surface* screen = SDL_GetWindowSurface(&window_);
        // Wraps the picture's pixels without copying them; freeing this surface leaves the picture
        // intact.
        std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)> source(
            SDL_CreateRGBSurfaceWithFormatFrom(picture.row(0), picture.width(), picture.height(), 32,
                                               bytesInRow(picture), SDL_PIXELFORMAT_RGB888),
            SDL_FreeSurface);
        if (!screen || !source) return;
        std::vector<SDL_Rect> places;
        for (const Rect& area : changes) {
            SDL_Rect from = toPlace(area), to = from;
            SDL_BlitSurface(source.get(), &from, screen, &to);  // converts to the screen's pixel format
            // The blit has clipped `to` to the screen, so the update below stays inside the
            // window.
            places.push_back(to);
        }
        SDL_UpdateWindowSurfaceRects(&window_, places.data(), int(places.size()));
    }

private:
    SDL_Window& window_;
};

// Presents whole frames as a texture and waits until the desktop is ready for the next one.
class TextureOutput : public WindowOutput {
public:
    explicit TextureOutput(SDL_Renderer* renderer) : renderer_(renderer) {}

    ~TextureOutput() override {
        // The texture goes first, since destroying a renderer also frees its textures.
        SDL_DestroyTexture(texture_);
        SDL_DestroyRenderer(renderer_);
    }

    Size sizeInPixels() const override {
        int width, height;
        SDL_GetRendererOutputSize(renderer_, &width, &height);
        return {double(width), double(height)};
    }

    void show(Bitmap& picture, const std::vector<Rect>& changes) override {
        SDL_Rect whole{0, 0, picture.width(), picture.height()};
        // A new texture has none of the old content, so after a change of size `changes` must
        // cover the whole picture.
        if (whole.w != width_ || whole.h != height_) {
            SDL_DestroyTexture(texture_);
            texture_ =
                SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGB888, SDL_TEXTUREACCESS_STREAMING, whole.w, whole.h);
            width_ = whole.w;
            height_ = whole.h;
        }
        for (const Rect& area : changes) {
            SDL_Rect place = toPlace(area);
            SDL_UpdateTexture(texture_, &place, picture.row(place.y) + place.x, bytesInRow(picture));
        }
        // The whole texture is copied even for a small change, as the back buffer is undefined
        // after a present.
        SDL_RenderCopy(renderer_, texture_, nullptr, &whole);
        SDL_RenderPresent(renderer_);
    }

private:
    SDL_Renderer* renderer_;
    SDL_Texture* texture_ = nullptr;
    int width_ = 0, height_ = 0;
};

}  // namespace

// Needs SDL's video subsystem to be running, as there is no current driver before that.
std::unique_ptr<WindowOutput> WindowOutput::make(SDL_Window& window) {
    if (std::string_view(SDL_GetCurrentVideoDriver()) == "x11") return std::make_unique<SurfaceOutput>(window);
    SDL_Renderer* renderer = SDL_CreateRenderer(&window, -1, SDL_RENDERER_PRESENTVSYNC);
    return renderer ? std::make_unique<TextureOutput>(renderer) : nullptr;
}

}  // namespace ui
