/*
 * Registers a recording flow controller as the root one while a test runs and unregisters it in
 * the destructor, so that it does not stay registered for the next test.
 */
#pragma once

#include "kit/models/LibraryLockups.h"
#include "kit/providers/LibraryDataProviderProtocol.h"
#include "tests/support/PageTraits.h"
#include "tests/support/RecordingFlow.h"
#include "tests/support/WindowTest.h"

namespace quellan {

// Sets up a flow controller with a library, whose states the tests can set.
struct PodcastTest : ui::WindowTest {
    PodcastTest() { setRootFlowController(flow); }
    ~PodcastTest() override { setRootFlowController(nullptr); }

    static Ref<LibraryEpisodeLockup> libraryEpisode(std::string uuid, std::optional<std::string> title) {
        auto episode = make<LibraryEpisodeLockup>();
        episode->episodeUuid = std::move(uuid);
        episode->title = std::move(title);
        return episode;
    }

    const Ref<RecordingFlow> flow = make<RecordingFlow>(nullptr);
    // Read from flow, so it must stay declared after it: members are initialized in order of
    // declaration.
    const Ref<EpisodePlayStateController> playStates = flow->libraryDataProvider()->playStateController();
};

}  // namespace quellan
