/*
 * Makes the library's extra pages and shows its messages and questions. The constructor of
 * LibraryPages gives the library a question to ask before it deletes a podcast, and the user's
 * choice returns to the library through a callback. An unknown station leads to an error page, so
 * the caller gets a page in either case.
 */
#include "host/pages/LibraryPages.h"

#include "host/pages/DownloadsPage.h"
#include "host/pages/StationPages.h"
#include "kit/base/LoadError.h"
#include "platform/controllers/AlertController.h"
#include "quellan/flow/FlowDestination.h"
#include "quellan/shell/RootFlowController.h"
#include "quellan/theme/BundleImage.h"
#include "quellan/views/ErrorViewController.h"
#include "quellan/views/VLToastViewController.h"

namespace host {

using ui::Ref;

Ref<ui::ViewController> makeNotFoundPage(const std::string& name) {
    auto page = ui::make<quellan::ErrorViewController>();
    page->setError(ui::make<velmora::LoadError>(velmora::LoadError::Kind::notFound, name));
    return page;
}

void showFailure(const std::string& title) {
    ui::make<quellan::VLToastViewController>(title, "The library could not be reached.",
                                             quellan::bundleImage("ToastExclamation"))
        ->present();
}

void askBeforeDeletion(const std::string& title, const std::string& message, const std::function<void(bool)>& answer) {
    using Style = ui::AlertActionStyle;
    auto question = ui::make<ui::AlertController>("Delete “" + title + "”?", message, ui::AlertStyle::alert);
    // The alert is answered after this function has returned. Both actions therefore copy
    // `answer`, which is only a reference here.
    question->addAction(ui::make<ui::AlertAction>("Cancel", Style::cancel, [=](auto&) { answer(false); }));
    question->addAction(ui::make<ui::AlertAction>("Delete", Style::destructive, [=](auto&) { answer(true); }));
    // Shown through the app's shared root controller, so callers need no page of their own to
    // present it from.
    auto app = quellan::RootFlowController::shared();
    app->show({quellan::FlowDestination::ViewController{question}}, quellan::FlowPresentationHints::standard);
}

LibraryPages::LibraryPages(Ref<SampleLibrary> library) : library_(std::move(library)) {
    // Captures nothing: the library keeps this function, and a reference back to LibraryPages,
    // which holds the library, would keep both alive.
    library_->setQuestionBeforeDeletion([](const Podcast& podcast, const std::function<void(bool)>& answer) {
        askBeforeDeletion(podcast.title, "Its downloads and your places in its episodes go with it.", answer);
    });
}

Ref<ui::ViewController> LibraryPages::stationSettingsViewController(const std::string& uuid) {
    auto station = library_->heldStation(uuid);
    if (!station) return makeNotFoundPage(uuid);
    return ui::make<StationSettingsPage>(library_, *station);
}

Ref<ui::ViewController> LibraryPages::downloadingEpisodesViewController() { return ui::make<DownloadsPage>(library_); }

Ref<ui::ViewController> LibraryPages::createStationViewController(const std::string& title) {
    return ui::make<CreateStationPage>(library_, title);
}

}  // namespace host
