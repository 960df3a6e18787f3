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

    // Called when the header's data is available: load the icon, update the large header from uberArtwork(), and call
    // update() with the app's state.
    virtual void processLockup(const std::string& tolmId, const Ref<Artwork>& icon, const Ref<Action>& offer,
                               const Ref<OfferDisplayProperties>& displayProperties) = 0;

    // Must apply all changes in one batch. sectionsToMoveFrom[i] moves to sectionsToMoveTo[i].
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
        std::vector<AppPlatform> platforms;  // all platforms of the product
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
    bool prefetchesArtwork = false;  // true for shelves

    bool operator==(const ProductPageSection&) const = default;
};

// Presents an app in the store: its header, its screenshots and videos for each platform, and the shelves of its page.
class ProductPresenter : public ProductShelvesPresenter, public virtual MetricsPagePresenter {
public:
    enum class IconSizeCategory { regularPad, phone, narrowPhone };

    // If `lockup` is not null, the header is shown at once, while the rest of the page loads.
    ProductPresenter(Ref<StoreDataProviderProtocol> store, ui::Url productUrl, Ref<Lockup> lockup);

    void setView(Weak<ProductPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    ProductPageSection section(int section) const;
    std::optional<int> mediaSection() const;
    int numberOfItems(int section) const override;
    std::optional<ProductPageItem> item(ui::IndexPath path) const;
    bool isShelfHidden(int section) const override;

    ui::Size lockupIconSize(IconSizeCategory category) const;
    Ref<Artwork> uberArtwork() const;  // shown in a large header
    std::optional<ui::Color> topBackgroundColor() const;
    std::optional<ui::Color> bottomBackgroundColor() const;

    Ref<Action> moreAction() const;
    void didSelectDeveloper();
    void expandPlatforms();              // shows the media of all platforms
    void update(bool hasBeenPurchased);  // shows the sections for writing reviews only to buyers

    std::optional<MetricsPage> metricsPage() const override;
    Ref<StoreDataProviderProtocol> storeDataProvider() const override { return store_; }

protected:
    Load load() override;
    void showContent() override;
    bool isContentCurrent() const override { return bool(page_); }

private:
    static constexpr int mediaPlace = 1;

    const Ref<StoreDataProviderProtocol> store_;
    const ui::Url url_;
    Ref<Lockup> lockup_;
    Ref<ProductPage> page_;  // null while only the lockup is known
    std::vector<Ref<ProductMedia>> media_;
    std::vector<Ref<Badge>> badges_;
    bool isHeaderAloneShown_ = false;
    bool isProcessingLockup_ = false;
    bool arePlatformsExpanded_ = false;
    bool hasBeenPurchased_ = false;
};

}  // namespace velmora
