#include "quellan/today/TodayCardCollectionViewCellWithBackground.h"

namespace quellan {

const TodayCardClass& todayCardCellClass(TodayCardMedia::Kind) {
    return TodayCardCollectionViewCellWithBackground::cellClass;
}

}  // namespace quellan
