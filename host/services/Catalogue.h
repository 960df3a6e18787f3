#pragma once

#include <filesystem>
#include <map>
#include <variant>

#include "host/services/Products.h"
#include "kit/base/Object.h"
#include "platform/base/Bundle.h"
#include "platform/base/Url.h"
#include "platform/graphics/Color.h"
#include "platform/graphics/Geometry.h"

namespace host {

// The content of the sample app, read from the files of a folder. Each item has an address: its URL without the common
// beginning, such as "podcast/owl-hours", "episode/owl-hours/6" or "page/browse".
class Catalogue : public ui::Object {
public:
    static ui::Ref<Catalogue> shared();  // the catalogue that is installed with the app

    explicit Catalogue(const std::filesystem::path& folder);

    static ui::Url url(std::string_view address);
    static std::string address(const ui::Url& url);  // empty unless the URL belongs to the catalogue

    const std::vector<Category>& categories() const { return categories_; }
    const std::vector<App>& apps() const { return apps_; }
    const Entry* file(std::string_view name) const;  // such as "pages/browse"; null if there is no such file

    bool has(std::string_view address) const;
    const Entry* written(std::string_view address) const;    // the file of a page or shelf, or null
    const Product* product(std::string_view address) const;  // the address may be that of its reviews

    template <class Thing>
    const Thing* find(std::string_view address) const {  // null unless the address is that of a Thing
        auto found = things_.find(address);
        auto thing = found == things_.end() ? nullptr : std::get_if<const Thing*>(&found->second);
        return thing ? *thing : nullptr;
    }

    struct Picture {
        ui::Size size;
        ui::Color color;  // placeholder until the image is loaded
    };
    const Picture* picture(std::string_view name) const;  // such as "covers/owl-hours"
    const ui::Bundle& pictures() const { return bundle_; }

    const std::vector<Clip>& clips() const { return clips_; }
    ui::Url clip(std::string_view still) const;  // still: preview image; the file may be missing
    ui::Url sound() const;                       // played for all episodes
    void simulateMedia() const;  // plays media by the clock, without decoding, for tests and reproducible images

private:
    using Thing = std::variant<const Category*, const Podcast*, const Episode*, const App*, const Purchase*>;

    void readFiles(const std::filesystem::path& folder);
    void readPictures(const std::filesystem::path& folder);
    void readProducts();
    void add(const auto& thing);
    void expectPicture(const std::string& name) const;

    const std::filesystem::path folder_;
    const ui::Bundle bundle_;
    std::map<std::string, Entry, std::less<>> files_;
    std::map<std::string, Picture, std::less<>> pictures_;
    std::vector<Category> categories_;
    std::vector<App> apps_;
    std::vector<Clip> clips_;
    std::map<std::string, Thing, std::less<>> things_;  // by address
};

}  // namespace host
