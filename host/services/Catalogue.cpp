/*
 * Loads a folder of JSON and SVG files into memory and answers lookups by address. Files are read
 * first, then turned into categories, podcasts, episodes and apps that point to their owners, and
 * these are indexed by address. The index holds pointers into the lists, so the lists must not
 * change after loading. Faulty content is logged and left out, or just logged if something it
 * refers to is missing, so that the rest stays usable. Lookups by address go to this index or to
 * the files, depending on the kind before the first slash.
 */
#include "host/services/Catalogue.h"

#include <cstdio>
#include <fstream>

#include "kit/base/VLKLog.h"
#include "platform/media/MediaCatalogue.h"
#include "quellan/shell/AppBootstrap.h"

namespace host {

namespace fs = std::filesystem;
using namespace velmora;

namespace {

constexpr std::string_view beginning = "https://catalog.quellan.example/";
constexpr std::string_view beginningInApp = "x-vl3-internal:/";  // shorter, for typing

// URLs that the framework defines, and their addresses in the catalogue.
constexpr std::pair<std::string_view, std::string_view> builtIn[] = {
    {quellan::browsePageUrl, "page/browse"},
    {"x-vl3-internal:/test", "page/samples"},
    {"x-vl3-internal:/today/test", "today/today"},
    {"https://podcasts.example/us/charts?genreId=36", "charts"},
};

// The files with this extension in the folder and its subfolders, by their relative path without the extension.
std::map<std::string, fs::path> filesIn(const fs::path& folder, std::string_view extension) {
    // "pages/browse.json" is listed as "pages/browse". The map sorts by name, so the result does
    // not depend on the order in which the file system lists the files. A folder that does not
    // exist makes the iterator throw.
    std::map<std::string, fs::path> files;
    for (const auto& file : fs::recursive_directory_iterator(folder)) {
        if (file.path().extension() != extension) continue;
        files.emplace(file.path().lexically_relative(folder).replace_extension(), file);
    }
    return files;
}

// Splits an address into its kind and the name after the first slash.
std::pair<std::string_view, std::string> split(std::string_view address) {
    // "episode/owl-hours/6" gives "episode" and "owl-hours/6"; "charts" gives "charts" and an
    // empty name. The kind is a view into the address, so it must not outlive that text.
    size_t slash = address.find('/');
    if (slash == address.npos) return {address, {}};
    return {address.substr(0, slash), std::string(address.substr(slash + 1))};
}

void report(const std::string& file, std::string_view fault) {
    // The two parts are joined as they are, so the fault has to bring its own extension or leading
    // space.
    VLKLog("Left out of the catalogue: " + file + std::string(fault), LogType::error);
}

}  // namespace

Ref<Catalogue> Catalogue::shared() {
    // Created at the first call, which therefore reads the whole folder; later calls return the
    // same object.
    static const Ref<Catalogue> catalogue = make<Catalogue>(ui::Bundle::sharedFolder() / "host/catalogue");
    return catalogue;
}

Catalogue::Catalogue(const fs::path& folder) : folder_(folder), bundle_(folder) {
    readFiles(folder);
    readPictures(folder / "images");
    // Must come last: it takes the products from the files and checks their pictures against those
    // already read.
    readProducts();
}

void Catalogue::readFiles(const fs::path& folder) {
    for (const auto& [name, path] : filesIn(folder, ".json")) {
        auto value = ui::Value::readFile(path);
        if (!value) {
            report(name, ".json is not valid JSON");
        } else {
            // The entry keeps a pointer to this catalogue, through which addresses inside the file
            // can be looked up later. Its name with the extension begins the place given in error
            // messages.
            files_.emplace(name, Entry{this, name + ".json", std::move(*value)});
        }
    }
}

// The first line of each image file contains its size and its placeholder color.
void Catalogue::readPictures(const fs::path& folder) {
    for (const auto& [name, path] : filesIn(folder, ".svg")) {
        constexpr const char* form =
            "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"%lf\" height=\"%lf\" data-color=\"#%6x\">";
        std::ifstream stream(path);
        std::string line;
        std::getline(stream, line);
        Picture picture;
        unsigned color = 0;
        // The result counts the values that were read, so a line that departs from the form before
        // the color gives less than 3. An empty or unreadable file gives an empty line and ends up
        // here too.
        if (std::sscanf(line.c_str(), form, &picture.size.width, &picture.size.height, &color) != 3) {
            report("images/" + name, ".svg does not begin with its size and color");
            continue;
        }
        // Takes red, green and blue from the top byte down: ff8000 gives 255, 128 and 0, or 1,
        // about 0.5 and 0.
        picture.color = {(color >> 16) / 255.0, (color >> 8 & 255) / 255.0, (color & 255) / 255.0};
        pictures_.emplace(name, picture);
    }
}

void Catalogue::readProducts() {
    for (const auto& [name, file] : files_) {
        // The files are sorted by name, so the categories are too. The name is the last part of
        // the path, such as "arts" for "podcasts/arts".
        if (!name.starts_with("podcasts/")) continue;
        if (auto category = readIfValid<Category>(file)) {
            category->name = fs::path(name).filename();
            categories_.push_back(std::move(*category));
        }
    }
    // A missing or invalid file leaves the list empty. A faulty element inside a valid list is
    // skipped on its own.
    if (const Entry* file = this->file("apps"))
        apps_ = readIfValid<std::vector<App>>(*file).value_or(std::vector<App>());
    if (const Entry* file = this->file("clips"))
        clips_ = readIfValid<std::vector<Clip>>(*file).value_or(std::vector<Clip>());
    // A clip without its file is reported but stays in the list.
    for (const Clip& clip : clips_) {
        std::string name = "clips/" + clip.still.text + ".webm";
        if (!bundle_.file(name)) report(name, " is missing");
    }

    // Both lists are complete, so pointers to their elements remain valid.
    for (Category& category : categories_) {
        add(category);
        for (Podcast& podcast : category.podcasts) {
            podcast.category = &category;
            add(podcast);
            if (!podcast.isCoverMissing) expectPicture("covers/" + podcast.name);
            // Episodes are listed from the newest, so with three of them the numbers run 3, 2, 1.
            // The podcast and number are set before add(), which asks for the address, and an
            // address such as "episode/owl-hours/3" needs both.
            int number = int(podcast.episodes.size());
            for (Episode& episode : podcast.episodes) {
                episode.podcast = &podcast;
                episode.number = number--;
                add(episode);
            }
        }
    }
    for (App& app : apps_) {
        add(app);
        expectPicture("apps/" + app.name);
        for (Purchase& purchase : app.purchases) {
            purchase.app = &app;
            add(purchase);
            expectPicture(purchase.picture());
        }
    }
}

void Catalogue::add(const auto& thing) {
    // The first thing with an address keeps it. A later one is reported and stays in its list, but
    // find() does not return it.
    if (!things_.emplace(thing.address(), &thing).second) report(thing.address(), " is there already");
}

void Catalogue::expectPicture(const std::string& name) const {
    if (!picture(name)) report("images/" + name, ".svg is missing");
}

ui::Url Catalogue::url(std::string_view address) {
    return ui::Url::parse(std::string(beginning).append(address)).value_or(ui::Url());
}

std::string Catalogue::address(const ui::Url& url) {
    // These go first because some also match a common beginning: "x-vl3-internal:/today/test"
    // would otherwise become "today/test" instead of "today/today".
    for (auto [known, address] : builtIn)
        if (url.text() == known) return std::string(address);
    for (std::string_view start : {beginning, beginningInApp})
        if (url.text().starts_with(start)) return url.text().substr(start.size());
    return {};
}

const Entry* Catalogue::file(std::string_view name) const {
    auto found = files_.find(name);
    return found == files_.end() ? nullptr : &found->second;
}

bool Catalogue::has(std::string_view address) const {
    auto [kind, name] = split(address);
    // A video exists if there is a picture of its name, and a search exists as soon as it has a
    // text, whether or not it finds anything.
    bool isVideo = kind == "video" && picture(name), isSearch = kind == "found" && !name.empty();
    return address == "charts" || things_.contains(address) || written(address) || product(address) || isVideo ||
           isSearch;
}

const Entry* Catalogue::written(std::string_view address) const {
    auto [kind, name] = split(address);
    // Four kinds share one folder, so "article/x" and "today/x" both lead to the file "pages/x".
    if (kind == "page" || kind == "article" || kind == "today" || kind == "gallery") return file("pages/" + name);
    return kind == "shelf" ? file("shelves/" + name) : nullptr;
}

const Product* Catalogue::product(std::string_view address) const {
    if (auto podcast = find<Podcast>(address)) return podcast;
    if (auto app = find<App>(address)) return app;
    auto [kind, name] = split(address);
    if (kind != "reviews" && kind != "write-review" && kind != "rate") return nullptr;
    // "reviews/owl-hours/20" leaves "owl-hours"; without a second slash the name stays whole.
    if (kind == "reviews") name = name.substr(0, name.find('/'));  // without the index of the page's first review
    // Podcasts are tried first, so a podcast wins over an app of the same name.
    const Product* podcast = find<Podcast>("podcast/" + name);
    return podcast ? podcast : find<App>("app/" + name);
}

const Catalogue::Picture* Catalogue::picture(std::string_view name) const {
    auto found = pictures_.find(name);
    return found == pictures_.end() ? nullptr : &found->second;
}

ui::Url Catalogue::sound() const { return ui::fileUrl(folder_ / "clips/episode.webm"); }

ui::Url Catalogue::clip(std::string_view still) const {
    return ui::fileUrl(folder_ / "clips" / std::string(still).append(".webm"));
}

void Catalogue::simulateMedia() const {
    auto& media = ui::MediaCatalogue::shared();
    for (const Clip& each : clips_) {
        // Registered under the URL that clip() returns, so a player given that URL finds the
        // simulated medium.
        media.set(clip(each.still.text), {.duration = each.seconds, .size = each.size(*this)});
    }
    media.set(sound(), {.duration = Clip::secondsOfSound});
}

}  // namespace host
