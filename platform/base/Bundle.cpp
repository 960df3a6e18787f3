#include "platform/base/Bundle.h"

#include <dlfcn.h>

#include <list>

#include "platform/base/Fatal.h"

namespace ui {

namespace {

namespace fs = std::filesystem;

// The sample host's files: used without setMain(), and for names that the host's own bundle lacks.
const Bundle& sampleHost() {
    static const auto& bundle = *new Bundle(Bundle::sharedFolder() / "host/resources", &Bundle::framework());
    return bundle;
}

// Bundles passed to setMain(); the last one is in use. They are never destroyed, since workers may still read them.
std::list<Bundle>& bundlesOfHost() {
    static auto& bundles = *new std::list<Bundle>;
    return bundles;
}

}  // namespace

// Searches the folders above the library, then those above the program, for share/quellan. In a build folder, this is
// a link to the source folder.
fs::path Bundle::sharedFolder() {
    Dl_info library{};
    dladdr(reinterpret_cast<void*>(&Bundle::sharedFolder), &library);
    for (const char* binary : {library.dli_fname, "/proc/self/exe"}) {
        std::error_code error;
        for (fs::path folder = fs::canonical(binary, error); folder.has_relative_path();) {
            folder = folder.parent_path();
            if (fs::exists(folder / "share/quellan/resources", error)) return folder / "share/quellan";
        }
    }
    fatal(
        "The framework's resources are missing: install share/quellan beside its library, or beside the program if "
        "it is linked statically");
}

const Bundle& Bundle::framework() {
    static const auto& bundle = *new Bundle(sharedFolder() / "resources");
    return bundle;
}

const Bundle& Bundle::main() { return bundlesOfHost().empty() ? sampleHost() : bundlesOfHost().back(); }

void Bundle::setMain(const fs::path& folder) {
    std::error_code error;
    if (!fs::is_directory(folder, error))
        logLine("Bundle::setMain: there is no folder \"" + fs::absolute(folder, error).string() + "\"");
    bundlesOfHost().emplace_back(folder, &sampleHost());
}

Bundle::Bundle(const fs::path& folder, const Bundle* next) : next_(next) {
    std::error_code error;  // a missing folder counts as empty
    for (fs::recursive_directory_iterator entry(folder, error), end; entry != end; entry.increment(error))
        if (entry->is_regular_file(error))
            files_.emplace(entry->path().lexically_relative(folder).string(), entry->path());

    auto texts = files_.find("texts.json");
    if (texts == files_.end()) return;
    auto read = Value::readFile(texts->second);
    if (!read) fatal(texts->second.string() + " cannot be read as JSON");
    texts_ = *std::move(read);
}

std::optional<fs::path> Bundle::file(std::string_view name) const {
    if (auto found = files_.find(name); found != files_.end()) return found->second;
    return next_ ? next_->file(name) : std::nullopt;
}

std::string Bundle::text(std::string_view name) const {
    if (auto text = texts_[name].text(); text && !text->empty()) return *text;
    return next_ ? next_->text(name) : std::string(name);
}

}  // namespace ui
