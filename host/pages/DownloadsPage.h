/*
 * Declares a table page that follows the library and swaps its rows for a message when there are
 * none.
 */
#pragma once

#include "host/pages/RowsPage.h"
#include "host/services/SampleLibrary.h"

namespace ui {
class ContentUnavailableView;
}

namespace host {

// Lists the episodes that are being downloaded.
class DownloadsPage : public RowsPage {
public:
    explicit DownloadsPage(ui::Ref<SampleLibrary> library);

    void viewDidLoad() override;
    void viewDidLayoutSubviews() override;

private:
    void showDownloads();
    Row row(const Episode& episode);

    const ui::Ref<SampleLibrary> library_;
    // Covers the page's safe area, and is hidden while there are rows.
    const ui::Ref<ui::ContentUnavailableView> nothing_;
};

}  // namespace host
