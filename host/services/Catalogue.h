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

// All that the sample app has to show, read from the files of a folder. Whatever is in it has an address, which its
// files write without the beginning that all share: "podcast/owl-hours", "episode/owl-hours/6", "page/browse".
class Catalogue : public ui::Object {
public:
    static ui::Ref<Catalogue> shared();  // the one that comes with the app

    explicit Catalogue(const std::filesystem::path& folder);

    static ui::Url url(std::string_view address);
    static std::string address(const ui::Url& url);  // empty for somebody else's

    const std::vector<Category>& categories() const { return categories_; }
    const std::vector<App>& apps() const { return apps_; }
    const Entry* file(std::string_view name) const;  // "pages/browse"; none when there is no such file

    bool has(std::string_view address) const;
    const Entry* written(std::string_view address) const;    // a page or shelf that has a file of its own
    const Product* product(std::string_view address) const;  // also of its reviews

    template <class Thing>
    const Thing* find(std::string_view address) const {  // none when nothing of this kind is there
        auto found = things_.find(address);
        auto thing = found == things_.end() ? nullptr : std::get_if<const Thing*>(&found->second);
        return thing ? *thing : nullptr;
    }

    struct Picture {
        ui::Size size;
        ui::Color color;  // shown until it is there
    };
    const Picture* picture(std::string_view name) const;  // "covers/owl-hours"
    const ui::Bundle& pictures() const { return bundle_; }

    const std::vector<Clip>& clips() const { return clips_; }
    ui::Url clip(std::string_view still) const;  // its file, which may be missing
    ui::Url sound() const;                       // heard in place of all episodes
    void simulateMedia() const;                  // they play by the clock: for tests, and pictures that repeat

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
