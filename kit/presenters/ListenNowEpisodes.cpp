/*
 * Numbers overlapping requests for the library's next episodes, so that a late answer can't
 * overwrite a newer result.
 */
#include "kit/presenters/ListenNowEpisodes.h"

#include "kit/models/LibraryLockups.h"
#include "kit/presenters/Load.h"

namespace velmora {

Promise<Done> ListenNowEpisodes::load() {
    Promise<Done> load;
    // Chains each load to its predecessor: if load 2 finishes first, it also resolves load 1,
    // whose own answer is then dropped because 1 < 2.
    load.then([older = std::exchange(newestLoad_, load)](const Done&) { older.resolve(Done()); });
    auto finish = [load, number = ++startedLoads_, self = Weak<ListenNowEpisodes>(this)](
                      const std::vector<Ref<LibraryEpisodeLockup>>* episodes, const Ref<ui::Error>& error) {
        auto loader = self.lock();
        if (!loader || number < loader->finishedLoad_) return;
        if (error && number != loader->startedLoads_) return;  // a newer load may still succeed
        loader->finishedLoad_ = number;
        loader->error_ = error;
        if (episodes) loader->episodes_ = withoutNull(*episodes);
        load.resolve(Done());
    };
    library_->listenNowEpisodes().whenSettled(finish);
    return load;
}

}  // namespace velmora
