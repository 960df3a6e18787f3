#pragma once

#include "kit/models/TodayCard.h"
#include "kit/models/TodayCardMedia.h"
#include "platform/base/EnumTable.h"
#include "platform/lists/CollectionViewCell.h"
#include "quellan/theme/Dimension.h"
#include "quellan/theme/PageTraitEnvironment.h"
#include "quellan/today/AnyTodayCardCellOverlay.h"

namespace quellan {

class DynamicTypeLabel;
class ShadowView;

// Describes a class of cards, whose size is needed before the cell exists. The name is the reuse identifier.
struct TodayCardClass : ui::CellClass {
    ui::Size (*size)(const TodayCard&, bool isExpanded, TodayCardSizeCategory, const PageTraitEnvironment&,
                     ui::Size fitting);
};

using TodayCardClasses = ui::EnumTable<const TodayCardClass*, TodayCardMedia::lastKind>;
extern const TodayCardClasses todayCardClasses;  // indexed by the kind of media

inline const TodayCardClass& todayCardCellClass(TodayCardMedia::Kind kind) { return *todayCardClasses[kind]; }

ui::Color headingTextColor(TodayCard::Style style);

// A large rounded tile with a heading, a title, media, and an overlay at the bottom. At the top of its article, the
// card is expanded: as wide as the page, without rounded corners and shadow.
class AnyTodayCardCollectionViewCell : public ui::CollectionViewCell {
public:
    static constexpr Dimension headingSpace{30, FontUseCase::todayCardHeading};  // from the top to the baseline
    static constexpr Dimension expandedHeadingSpace{40, FontUseCase::todayCardHeading};
    static constexpr Dimension titleSpace{36, FontUseCase::todayCardTitle};  // between heading's and title's baselines

    ShadowView& shadowView() const { return *shadowView_; }
    DynamicTypeLabel& headingLabel() const { return *headingLabel_; }
    DynamicTypeLabel& titleLabel() const { return *titleLabel_; }

    const Ref<AnyTodayCardCellOverlay>& overlay() const { return overlay_; }
    void setOverlay(Ref<AnyTodayCardCellOverlay> overlay);
    bool isExpanded() const { return isExpanded_; }
    virtual void setExpanded(bool expanded);  // call before applyCard(), which sets the margins

    virtual void applyCard(const TodayCard& card, TodayCardSizeCategory category, const PageTraitEnvironment& page,
                           ArtworkLoader& loader) = 0;
    virtual void forgetArtworkFetch(ArtworkLoader&) {}  // also clears the images

    void layoutSubviews() override;
    ui::View* hitTest(ui::Point point) override;

protected:
    static ui::Size cardSize(bool isExpanded, TodayCardSizeCategory category, const PageTraitEnvironment& page,
                             ui::Size fitting);

    AnyTodayCardCollectionViewCell();

    void showTexts(const TodayCard& card, const PageTraitEnvironment& page);

    // Called in this order. layoutLabels() reduces `area` to the space that is left for the media.
    virtual void layoutLabels(ui::Rect& area);
    virtual void layoutMedia(const ui::Rect&) {}
    virtual void layoutBackgrounds();  // the subviews of backgroundView() fill the card

private:
    void layoutOverlay(ui::Rect& area);

    const Ref<ShadowView> shadowView_;
    const Ref<DynamicTypeLabel> headingLabel_, titleLabel_;
    Ref<AnyTodayCardCellOverlay> overlay_;
    bool isExpanded_ = false;
};

// Base of cards for one class of media. `Card` must define apply(const TodayCard&, const Media&, category, page,
// loader), and a static size() if its size differs from cardSize().
template <class Card, class Media>
class TodayCardCollectionViewCell : public AnyTodayCardCollectionViewCell {
public:
    static ui::Size size(const TodayCard&, const Media&, bool isExpanded, TodayCardSizeCategory category,
                         const PageTraitEnvironment& page, ui::Size fitting) {
        return cardSize(isExpanded, category, page, fitting);
    }
    static ui::Size sizeOfCard(const TodayCard& card, bool isExpanded, TodayCardSizeCategory category,
                               const PageTraitEnvironment& page, ui::Size fitting) {
        auto* media = dynamic_cast<const Media*>(card.media.get());
        return media ? Card::size(card, *media, isExpanded, category, page, fitting) : ui::Size();
    }
    void applyCard(const TodayCard& card, TodayCardSizeCategory category, const PageTraitEnvironment& page,
                   ArtworkLoader& loader) override {
        if (auto* media = dynamic_cast<const Media*>(card.media.get()))
            static_cast<Card&>(*this).apply(card, *media, category, page, loader);
    }
};

template <class Card>
constexpr TodayCardClass todayCardClass(std::string_view name) {
    return {{name, ui::makeCell<Card>}, Card::sizeOfCard};
}

}  // namespace quellan
