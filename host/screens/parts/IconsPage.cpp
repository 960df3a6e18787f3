/*
 * Builds a page of cards that shows the framework's icons in groups, followed by those in the
 * app's own bundle. The names are read from the image folders, so a file added there turns up
 * without a change here. Each group takes its names out of one shared list and leaves the rest to
 * the next, so the order of the groups decides where an icon goes.
 */
#include <algorithm>
#include <filesystem>
#include <functional>

#include "host/screens/parts/Parts.h"
#include "platform/base/Bundle.h"
#include "platform/graphics/Pixels.h"
#include "platform/views/ImageView.h"

namespace host {

using namespace ui;

namespace {

// All that lie beside the one given.
std::vector<std::string> iconNames(const Bundle& bundle, const std::string& known) {
    std::vector<std::string> names;
    // The known image must exist, since its path gives the folder. Every entry there counts and is
    // later asked for as an image by its stem.
    auto folder = bundle.file("images/" + known + ".svg")->parent_path();
    for (const auto& file : std::filesystem::directory_iterator(folder)) names.push_back(file.path().stem().string());
    // A directory is listed in no particular order; sorting keeps the page the same from run to
    // run.
    std::ranges::sort(names);
    return names;
}

// Long names may go on in the next line at every capital letter.
std::string breakable(const std::string& name) {
    // A zero-width space goes before each capital but a leading one, so "StarFilledSmall" may
    // break after "Star" and after "Filled". The result is for captions only; images are looked up
    // by the plain name.
    std::string text;
    for (char letter : name) {
        if (letter >= 'A' && letter <= 'Z' && !text.empty()) text += "\u200B";
        text += letter;
    }
    return text;
}

// Those with colours of their own stand on a dark plate, since some are white.
class IconTile : public View {
public:
    explicit IconTile(Ref<Image> icon) : View({0, 0, 48, 48}), icon_(make<ImageView>(icon)) {
        if (!icon->isTemplate()) setBackgroundColor(Color::white(0.25));
        setContinuousCornerRadius(12);
        icon_->setContentMode(ContentMode::aspectFit);
        addSubview(icon_);
    }

    void layoutSubviews() override {
        constexpr double margin = 4;
        Rect room = bounds().inset(margin, margin);
        // A tile of 48 points leaves room for 40. An icon of 24 by 24 is centred at its own size,
        // while one of 60 by 30 gets the whole room and is scaled down to it.
        Size icon = icon_->sizeThatFits({});
        bool fits = icon.width <= room.width && icon.height <= room.height;
        icon_->setFrame(fits ? centered({{}, icon}, bounds(), traitCollection().displayScale) : room);
    }

private:
    const Ref<ImageView> icon_;
};

Ref<View> icons(const Bundle& bundle, const std::vector<std::string>& names) {
    std::vector<Example> examples;
    for (const std::string& name : names)
        examples.push_back({breakable(name), make<IconTile>(Image::required(name, bundle))});
    return make<Grid>(98, std::move(examples));
}

struct Group {
    const char* title;
    std::function<bool(const std::string& name)> holds;
};

std::function<bool(const std::string&)> beginningWith(std::vector<std::string> beginnings) {
    return [beginnings](const std::string& name) {
        return std::ranges::any_of(beginnings, [&](const std::string& each) { return name.starts_with(each); });
    };
}

// Looks in the framework's bundle, so it suits only names that come from there.
bool isTinted(const std::string& name) { return Image::required(name, Bundle::framework())->isTemplate(); }

}  // namespace

Ref<Page> iconsPage() {
    // The last group holds whatever is left, so no name is dropped. Put further up, it would leave
    // the groups after it empty.
    const Group groups[] = {{"Ratings", beginningWith({"Star", "Laurel"})},
                            {"Player", beginningWith({"Volume", "Audio", "Large", "Small", "Enter", "Exit"})},
                            {"Devices", beginningWith({"Platform"})},
                            {"Actions", isTinted},
                            {"In their own colours", [](const std::string&) { return true; }}};
    std::vector<std::string> names = iconNames(Bundle::framework(), "Chevron");
    Views cards;
    for (const Group& group : groups) {
        // Being stable, the partition keeps both parts in alphabetical order. What it returns is
        // the part the group does not hold, so its beginning is the end of the group's own names.
        auto others = std::ranges::stable_partition(names, group.holds).begin();
        cards.push_back(make<Card>(group.title, Views{icons(Bundle::framework(), {names.begin(), others})}));
        // Only now, because the card is built from this range and erasing makes the iterator
        // invalid.
        names.erase(names.begin(), others);
    }
    cards.push_back(make<Card>("Sample app", Views{icons(Bundle::main(), iconNames(Bundle::main(), "TabBar_Search"))}));
    return make<Page>(std::move(cards));
}

}  // namespace host
