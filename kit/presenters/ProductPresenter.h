#pragma once

#include <variant>

#include "kit/models/ProductPage.h"
#include "kit/presenters/MetricsPagePresenter.h"
#include "kit/presenters/ProductShelvesPresenter.h"
#include "platform/graphics/Geometry.h"

namespace velmora {

enum class AppPlatform;
struct OfferDisplayProperties;

class ProductPresenterView : public virtual ShelfPresenterView {
public:
    virtual void reloadSection(int section) = 0;

    // The header is known: the time to fetch its icon, to read the page's artwork anew and to tell the presenter
    // whether the app has been bought.
    virtual void processLockup(const std::string& tolmId, const Ref<Artwork>& icon, const Ref<Action>& offer,
                               const Ref<OfferDisplayProperties>& displayProperties) = 0;

    // In one batch; sections move pairwise.
    virtual void loadRemainingSections(const IndexSet& sectionsToInsert, const IndexSet& sectionsToReload,
                                       const std::vector<int>& sectionsToMoveFrom,
                                       const std::vector<int>& sectionsToMoveTo) = 0;
};

struct ProductPageItem {
    struct Header {
        Ref<Lockup> lockup;
        std::vector<Ref<Badge>> badges;
    };
    struct Media {
        Ref<ProductMedia> media;
        std::vector<AppPlatform> platforms;  // of the whole product
        bool platformsExpanded = false;
    };
    struct Model {
        Ref<ModelProtocol> model;
        ShelfContentType contentType;
    };

    std::variant<Header, Media, Model> value;
};

enum class ProductPageSectionType { lockup, media, shelf };

struct ProductPageSection {
    ProductPageSectionType type;
    bool prefetchesArtwork = false;  // as shelves do

    bool operator==(const ProductPageSection&) const = default;
};

// Presents an app of the store: its header, what it looks like on each platform, and the shelves of its page.
class ProductPresenter : public ProductShelvesPresenter, public virtual MetricsPagePresenter {
public:
    enum class IconSizeCategory { regularPad, phone, narrowPhone };

    // A lockup that is known stands there at once, and the rest of the page comes below it.
    ProductPresenter(Ref<StoreDataProviderProtocol> store, ui::Url productUrl, Ref<Lockup> lockup);

    void setView(Weak<ProductPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    ProductPageSection section(int section) const;
    std::optional<int> mediaSection() const;
    int numberOfItems(int section) const override;
    std::optional<ProductPageItem> item(ui::IndexPath path) const;
    bool isShelfHidden(int section) const override;

    ui::Size lockupIconSize(IconSizeCategory category) const;
    Ref<Artwork> uberArtwork() const;  // for a large header
    std::optional<ui::Color> topBackgroundColor() const;
    std::optional<ui::Color> bottomBackgroundColor() const;

    Ref<Action> moreAction() const;
    void didSelectDeveloper();
    void expandPlatforms();              // shows the media of all
    void update(bool hasBeenPurchased);  // who has not bought the app cannot review it

    std::optional<MetricsPage> metricsPage() const override;
    Ref<StoreDataProviderProtocol> storeDataProvider() const override { return store_; }

protected:
    Load load() override;
    void showContent() override;
    bool isContentAsAsked() const override { return bool(page_); }

private:
    static constexpr int mediaPlace = 1;

    const Ref<StoreDataProviderProtocol> store_;
    const ui::Url url_;
    Ref<Lockup> lockup_;
    Ref<ProductPage> page_;  // none while only the lockup is known
    std::vector<Ref<ProductMedia>> media_;
    std::vector<Ref<Badge>> badges_;
    bool isHeaderAloneShown_ = false;
    bool isProcessingLockup_ = false;
    bool arePlatformsExpanded_ = false;
    bool hasBeenPurchased_ = false;
};

}  // namespace velmora
