#pragma once

#include "quellan/today/TodayCardCollectionViewCell.h"

namespace quellan {

class SmallLockupCollectionViewCell;

// A card with a list of apps. A collapsed card shows as many apps as fit. An expanded card shows all apps, and a tap
// on a row opens the app.
class ListTodayCardCollectionViewCell
    : public TodayCardCollectionViewCell<ListTodayCardCollectionViewCell, TodayCardMediaList> {
public:
    static const TodayCardClass cellClass;

    static ui::Size size(const TodayCard& card, const TodayCardMediaList& media, bool isExpanded,
                         TodayCardSizeCategory category, const PageTraitEnvironment& page, ui::Size fitting);

    ListTodayCardCollectionViewCell();
    ~ListTodayCardCollectionViewCell() override;

    int rowCount() const { return int(rows_.size()); }
    SmallLockupCollectionViewCell& row(int index) const { return *rows_.at(size_t(index)).cell; }

    void apply(const TodayCard& card, const TodayCardMediaList& media, TodayCardSizeCategory category,
               const PageTraitEnvironment& page, ArtworkLoader& loader);
    void forgetArtworkFetch(ArtworkLoader& loader) override;
    void setExpanded(bool expanded) override;

    void touchesBegan(const ui::Touches& touches) override;
    void touchesEnded(const ui::Touches& touches) override;
    void touchesCancelled(const ui::Touches& touches) override;

protected:
    void layoutMedia(const ui::Rect& area) override;

private:
    struct Row {
        Ref<SmallLockupCollectionViewCell> cell;
        Ref<Lockup> lockup;  // shown in the cell; null: the cell must be filled
    };

    void setRowCount(size_t count);
    void fill(Row& row, const Ref<Lockup>& lockup, bool isLast);
    void endTouch();

    std::vector<Ref<Lockup>> lockups_;
    Ref<ArtworkLoader> artworkLoader_;  // from apply() until forgetArtworkFetch()
    std::vector<Row> rows_;
    Ref<ui::Touch> currentTouch_;
    std::optional<size_t> highlightedRow_;  // the row in which currentTouch_ began
};

}  // namespace quellan
