#pragma once

#include <variant>

#include "kit/models/PodcastProductPage.h"
#include "kit/presenters/ProductShelvesPresenter.h"
#include "kit/providers/StoreDataProviderProtocol.h"
#include "platform/graphics/Geometry.h"

namespace velmora {

class PodcastProductPresenterView : public virtual ShelfPresenterView {
public:
    virtual void reloadSection(int section) = 0;

    // Called when the header's data is available: load the icon, and update the large header from uberArtwork().
    virtual void processLockup(const std::string& tolmId, const Ref<Artwork>& icon) = 0;
};

// Presents a podcast in the store: a header, tiles that play an episode, and the shelves of its page.
class PodcastProductPresenter : public ProductShelvesPresenter {
public:
    enum class SectionKind { header = 0, shelf, episodes };

    struct Item {
        struct Header {
            Ref<PodcastProductPage> podcast;
        };
        struct Episode {
            Ref<PodcastProductPage> podcast;
            Ref<EpisodeOffer> offer;
        };
        struct Model {
            Ref<ModelProtocol> model;
        };

        std::variant<Header, Episode, Model> value;
    };

    // If `podcast` is not null, it is shown while the complete page loads.
    PodcastProductPresenter(Ref<StoreDataProviderProtocol> store, Ref<LibraryDataProviderProtocol> library,
                            ui::Url productUrl, const Ref<PodcastProductPage>& podcast);

    void setView(Weak<PodcastProductPresenterView> view) { LoadingCycle::setView(std::move(view)); }

    SectionKind sectionKind(int section) const;
    int numberOfItems(int section) const override;
    std::optional<Item> item(ui::IndexPath path) const;

    ui::Size iconSize(bool isRegularPad) const;
    Ref<Artwork> uberArtwork() const;  // shown in a large header
    std::optional<std::string> navigationTitle() const;
    std::optional<ShareSheetData> shareInfo() const;

    bool shouldSelectItem(ui::IndexPath path) const override;
    void didSelectItem(ui::IndexPath path) override;
    void playEpisode(ui::IndexPath path);
    void didTapProvider();
    bool canShowContextAction() const { return isInLibrary_; }  // whether the podcast is in the library

protected:
    Load load() override;
    void showContent() override;
    bool isContentCurrent() const override { return isWholePodcast_; }

private:
    static constexpr int episodesSection = 1;

    void setPodcast(const Ref<PodcastProductPage>& podcast);
    void followPodcast();
    void podcastStateDidChange();

    const Ref<StoreDataProviderProtocol> store_;
    const Ref<LibraryDataProviderProtocol> library_;
    const ui::Url url_;
    Ref<PodcastProductPage> podcast_;
    bool isWholePodcast_ = false;
    std::vector<Ref<EpisodeOffer>> episodes_;
    Ref<PodcastStateMachine> state_;
    bool isInLibrary_ = false;
};

}  // namespace velmora
