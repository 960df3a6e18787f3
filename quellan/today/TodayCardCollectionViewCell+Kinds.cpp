#include "quellan/today/AppIconTodayCardCollectionViewCell.h"
#include "quellan/today/BrandedAppTodayCardCollectionViewCell.h"
#include "quellan/today/GridTodayCardCollectionViewCell.h"
#include "quellan/today/InAppPurchaseTodayCardCollectionViewCell.h"
#include "quellan/today/ListTodayCardCollectionViewCell.h"
#include "quellan/today/RiverTodayCardCollectionViewCell.h"
#include "quellan/today/VideoTodayCardCollectionViewCell.h"

namespace quellan {

// A card that no cell can show has no size.
const TodayCardClass& todayCardCellClass(TodayCardMedia::Kind kind) {
    switch (kind) {
        case TodayCardMedia::Kind::artwork:
            return TodayCardCollectionViewCellWithBackground::cellClass;
        case TodayCardMedia::Kind::list:
            return ListTodayCardCollectionViewCell::cellClass;
        case TodayCardMedia::Kind::inAppPurchase:
            return InAppPurchaseTodayCardCollectionViewCell::cellClass;
        case TodayCardMedia::Kind::river:
            return RiverTodayCardCollectionViewCell::cellClass;
        case TodayCardMedia::Kind::appIcon:
            return AppIconTodayCardCollectionViewCell::cellClass;
        case TodayCardMedia::Kind::grid:
            return GridTodayCardCollectionViewCell::cellClass;
        case TodayCardMedia::Kind::video:
            return VideoTodayCardCollectionViewCell::cellClass;
        default:
            return BrandedAppTodayCardCollectionViewCell::cellClass;
    }
}

}  // namespace quellan
