/*
 * Turns catalogue entries into the kit's artwork, video and action models. Items are named by
 * addresses such as "podcast/…", whose part before the first slash gives the kind;
 * Catalogue::url() turns an address into the URL a model carries, and Catalogue::address() turns
 * it back when a picture is requested. actionTo() draws on the other builders to attach page data
 * to an action. The methods here are const or static and keep no results, so the shared state is
 * just the catalogue and the picture mode.
 */
#include "host/services/Storefront.h"

#include <algorithm>

#include "kit/actions/FlowAction.h"
#include "kit/actions/ShareSheetAction.h"
#include "kit/artwork/ArtworkFilling.h"
#include "kit/models/Artwork.h"
#include "kit/models/Page.h"
#include "kit/models/PodcastProductPage.h"
#include "kit/models/ShelfContentType.h"
#include "kit/models/Video.h"

namespace host {

using namespace velmora;

Ref<Artwork> Storefront::artwork(const std::string& picture, std::optional<ArtworkStyle> style) const {
    auto artwork = make<Artwork>();
    artwork->urlTemplate = Catalogue::url("artwork/" + picture).text();
    artwork->style = style;
    auto known = catalogue_->picture(picture);
    // A picture the catalogue doesn't know still gets an artwork, with a size of 600 by 600 and no
    // background colour set.
    auto size = known ? known->size : ui::Size(600, 600);
    artwork->width = size.width;
    artwork->height = size.height;
    if (known) artwork->backgroundColor = known->color;
    // The provider captures a copy of the storefront, including its catalogue reference, so it can
    // be called after this object is gone.
    if (pictures_ == Pictures::withImages)
        artwork->imageProvider = [store = *this, name = artwork->urlTemplate](ui::Size size, const auto& completion) {
            completion(store.picture(name, size));
        };
    return artwork;
}

Ref<ui::Image> Storefront::picture(const std::string& urlTemplate) const {
    std::string address = Catalogue::address(ui::Url::parse(urlTemplate).value_or(ui::Url()));
    constexpr std::string_view kind = "artwork/";
    // Undoes the prefix added by artwork(): "artwork/covers/7" loads the image named "covers/7".
    // Other addresses give null.
    return address.starts_with(kind) ? ui::Image::named(address.substr(kind.size()), catalogue_->pictures()) : nullptr;
}

Ref<ui::Image> Storefront::picture(const std::string& urlTemplate, ui::Size size) const {
    auto picture = this->picture(urlTemplate);
    ArtworkLoaderConfig config{.urlTemplate = urlTemplate, .size = size};
    if (!picture || !isLoadable(config)) return picture;
    ui::Size whole = picture->size();
    // Cross-multiplying compares the aspect ratios without division. A 600 by 600 picture
    // requested at 300 by 300 is returned whole, not scaled; at 300 by 200, 120000 differs from
    // 180000, so it is filled.
    return whole.width * size.height == whole.height * size.width ? picture : filled(*picture, config);
}

Ref<Artwork> Storefront::icon(const TolmId& id) const {
    auto isNamed = [&](const App& app) { return TolmId(app.number) == id; };
    auto app = std::ranges::find_if(catalogue_->apps(), isNamed);
    if (app != catalogue_->apps().end()) return artwork("apps/" + app->name, app->iconStyle);
    // Apps are matched first, so an id shared by both yields the app's icon.
    if (!catalogue_->find<Podcast>("podcast/" + id.text())) return nullptr;
    return artwork("covers/" + id.text(), ArtworkStyle::roundedRect);
}

Ref<Video> Storefront::video(const std::string& still) const {
    auto video = make<Video>();
    video->videoUrl = catalogue_->clip(still);
    video->preview = artwork(still);
    video->playbackId = still;
    return video;
}

Ref<Action> Storefront::actionTo(const std::string& address) const {
    for (FlowPage page : {FlowPage::updates, FlowPage::purchases, FlowPage::account, FlowPage::finance})
        if (address == name(page)) return make<FlowAction>(page);  // these pages have no URL

    static const std::map<std::string_view, FlowPage> pages = {
        {"page", FlowPage::page},
        {"today", FlowPage::unknown},  // unknown: created by makeStorePage()
        {"article", FlowPage::article},
        {"charts", FlowPage::topCharts},
        {"podcast", FlowPage::product},
        {"app", FlowPage::unknown},
        {"found", FlowPage::unknown},
        {"reviews", FlowPage::reviews},
        {"write-review", FlowPage::writeReview},
        {"purchase", FlowPage::inAppPurchaseInstall},
        {"video", FlowPage::video},
        {"gallery", FlowPage::gallery},
    };
    // Without a slash, find() returns npos and the whole address is taken as the kind.
    auto page = pages.find(address.substr(0, address.find('/')));
    if (page == pages.end() || !catalogue_->has(address)) return nullptr;
    auto action = make<FlowAction>(page->second, Catalogue::url(address));

    // These pages immediately show the data of the action.
    if (page->second == FlowPage::gallery) action->setPageData(framedPictures(address));
    if (page->second == FlowPage::product) action->setPageData(podcastHeader(address));
    if (page->second == FlowPage::reviews) action->setPageData(this->page(address));
    if (page->second == FlowPage::video) {
        Ref<Video> video = this->video(address.substr(address.find('/') + 1));
        // Replaces the catalogue URL given at construction with that of the clip.
        action->pageUrl = video->videoUrl;
        action->setPageData(video);
    }
    if (page->second == FlowPage::writeReview) action->presentationContext = FlowPresentationContext::presentModal;
    return action;
}

// The address isn't looked up, so unlike actionTo() this never returns null for an unknown one.
Ref<Action> Storefront::sharing(const std::string& title, const std::string& address) {
    auto action = make<ShareSheetAction>();
    action->title = "Share…";
    action->data = {{title, ShareSheetData::Link{Catalogue::url(address)}}};
    return action;
}

std::vector<Ref<Artwork>> Storefront::framedPictures(const std::string& address) const {
    std::vector<Ref<Artwork>> pictures;
    const Entry* page = catalogue_->written(address);
    if (!page) return pictures;
    for (const ui::Value& shelf : page->value["shelves"].list()) {
        // A shelf without a content type is skipped too; the pictures keep the order of the page.
        if (shelf["contentType"].text() != name(ShelfContentType::framedArtwork)) continue;
        for (const ui::Value& item : shelf["items"].list())
            if (auto picture = item["artwork"].text()) pictures.push_back(artwork(*picture));
    }
    return pictures;
}

}  // namespace host
