/*
 * Feeds a table from groups held in memory, where a row is a closure that makes its cell plus an
 * optional tap handler. show() sets all groups and replaceRows() swaps the rows of one; both store
 * the data before a loaded table is told to ask for it again.
 */
#include "host/pages/RowsPage.h"

#include "host/services/Storefront.h"
#include "kit/models/Artwork.h"
#include "platform/graphics/Canvas.h"
#include "platform/layers/Animation.h"
#include "platform/text/Label.h"
#include "platform/views/ImageView.h"
#include "quellan/theme/Theme.h"

namespace host {

using namespace ui;

void RowsPage::show(std::vector<Group> groups) {
    groups_ = std::move(groups);
    if (TableView* table = tableViewIfLoaded()) table->reloadData();
}

void RowsPage::replaceRows(int group, std::vector<Row> rows) {
    // The index is not checked, so show() must have supplied this group before.
    groups_[group].rows = std::move(rows);
    if (TableView* table = tableViewIfLoaded()) withoutAnimation([&] { table->reloadSections({group}); });
}

Ref<CollectionViewCell> RowsPage::cellForItem(CollectionView&, IndexPath path) {
    auto cell = row(path).makeCell();
    if (row(path).onSelect) cell->setSelectionStyle(CellSelectionStyle::standard);
    return cell;
}

double RowsPage::heightForRow(CollectionView& list, IndexPath path) {
    // With a minimum of 56, a row measured at 44 gets 56 and one measured at 70 keeps 70.
    return std::max(row(path).height, TableViewController::heightForRow(list, path));
}

void RowsPage::didSelectItem(CollectionView& list, IndexPath path) {
    list.deselectItem(path, true);
    // Calls a copy, because the handler may replace the rows and so destroy the stored function
    // while it runs.
    if (auto onSelect = row(path).onSelect) onSelect();
}

static constexpr int coverSide = 100;  // in pixels, about as large as in the highest row

static Ref<Image> missingCover() {
    auto ground = ui::make<Bitmap>(coverSide, coverSide, Bitmap::Format::opaque);
    Canvas canvas(ground, 1);
    canvas.setFillColor(quellan::Theme::artworkPlaceholderColor);
    canvas.fill(Path::rect({0, 0, coverSide, coverSide}));
    return ui::make<Image>(ground);
}

RowsPage::Row RowsPage::button(std::string title, Color color, std::function<void()> onSelect) {
    auto makeCell = [title = std::move(title), color] {
        auto cell = ui::make<TableViewCell>();
        cell->textLabel().setText(title);
        cell->textLabel().setTextColor(color);
        return cell;
    };
    return {makeCell, std::move(onSelect)};
}

void RowsPage::showCover(const Podcast& podcast, TableViewCell& cell) const {
    Storefront store(Catalogue::shared());
    auto cover = store.picture(store.artwork("covers/" + podcast.name)->urlTemplate, {coverSide, coverSide});
    // Without a picture, a plain square of the same size takes its place.
    cell.imageView().setImage(cover ? cover : missingCover());
    cell.imageView().setCornerRadius(8);
    cell.imageView().setClipsToBounds(true);
}

}  // namespace host
