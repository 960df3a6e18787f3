/*
 * Lists the running downloads in a table and keeps it current in two ways. A change in the library
 * rebuilds the rows through showDownloads(), while progress goes from the episode's state machine
 * straight to its cell, without touching the table. When no rows are left, a message takes their
 * place.
 */
#include "host/pages/DownloadsPage.h"

#include "host/pages/IconButton.h"
#include "platform/controls/ProgressBar.h"
#include "platform/text/Label.h"
#include "platform/views/ContentUnavailableView.h"

namespace host {

using namespace ui;
using velmora::EpisodeState;

namespace {

// Shows an episode, and the progress of its download.
class DownloadCell : public TableViewCell {
public:
    DownloadCell() : TableViewCell(CellStyle::subtitle) { addSubview(progress_); }

    void show(const EpisodeState& state) {
        auto download = std::get_if<EpisodeState::Downloading>(&state.value);
        // In states other than Downloading the bar is full.
        progress_->setProgress(download ? float(download->progress) : 1);
    }

    void layoutSubviews() override {
        TableViewCell::layoutSubviews();
        // The bar lies on the cell's bottom edge, between the margins that the table gives its
        // rows.
        Rect row = bounds().inset(rowMargins(superview()));
        double height = progress_->sizeThatFits(bounds().size()).height;
        progress_->setFrame({row.x, bounds().height - height, row.width, height});
    }

private:
    const Ref<ProgressBar> progress_ = ui::make<ProgressBar>();
};

}  // namespace

DownloadsPage::DownloadsPage(Ref<SampleLibrary> library)
    : RowsPage(TableStyle::plain), library_(std::move(library)), nothing_(ui::make<ContentUnavailableView>()) {
    setTitle("Downloading");
    nothing_->setTitle("No Downloads");
    nothing_->setMessage("Episodes appear here while they are on their way to this device.");
}

void DownloadsPage::viewDidLoad() {
    RowsPage::viewDidLoad();
    tableView().setSeparatorStyle(SeparatorStyle::none);
    view().addSubview(nothing_);
    // The weak reference keeps the library's callback from holding the page in memory.
    library_->observeChanges(this, [self = Weak<DownloadsPage>(this)](velmora::LibraryChange) {
        if (auto page = self.lock()) page->showDownloads();
    });
    showDownloads();
}

void DownloadsPage::viewDidLayoutSubviews() { nothing_->setFrame(view().safeAreaFrame()); }

void DownloadsPage::showDownloads() {
    std::vector<Row> rows;
    for (const Episode* episode : library_->downloads()) rows.push_back(row(*episode));
    nothing_->setHidden(!rows.empty());
    // An empty list gets no section at all, rather than one without rows.
    if (rows.empty()) return show({});
    show({{{}, std::move(rows)}});
}

DownloadsPage::Row DownloadsPage::row(const Episode& episode) {
    // Runs when the table needs the cell, after row() has returned. It refers to the episode
    // itself, which must therefore outlive the row.
    auto makeCell = [this, &episode] {
        auto cell = ui::make<DownloadCell>();
        std::string uuid = SampleLibrary::uuid(episode.address());
        cell->textLabel().setText(episode.title);
        cell->detailTextLabel().setText(episode.podcast->title);
        showCover(*episode.podcast, *cell);
        auto stop = ui::make<IconButton>(26, IconButton::Icon{"StopDownload", "Stop"},
                                         [library = library_, uuid] { library->cancelDownload(uuid); });
        // Larger than the icon of 26, to be easy to hit.
        stop->setFrame({0, 0, 44, 44});
        stop->setAbsorbsDoubleTaps(true);
        cell->setAccessoryView(stop);

        auto state = library_->episodeStateController()->stateMachine(uuid);
        // The lambda holds a plain pointer, as a Ref would keep the cell alive for as long as the
        // lambda exists.
        state->addObserver(cell, [cell = cell.get()](auto& state) { cell->show(state.currentState()); });
        // Shows the progress so far, without waiting for the next change.
        cell->show(state->currentState());
        return cell;
    };
    return {makeCell, {}, 60};
}

}  // namespace host
