/*
 * Maps the kinds of card media to the descriptors of the cell classes that show them. A new kind
 * of card needs an entry here.
 */
#include "quellan/today/AppIconTodayCardCollectionViewCell.h"
#include "quellan/today/BrandedAppTodayCardCollectionViewCell.h"
#include "quellan/today/GridTodayCardCollectionViewCell.h"
#include "quellan/today/InAppPurchaseTodayCardCollectionViewCell.h"
#include "quellan/today/ListTodayCardCollectionViewCell.h"
#include "quellan/today/RiverTodayCardCollectionViewCell.h"
#include "quellan/today/VideoTodayCardCollectionViewCell.h"

namespace quellan {

using Kind = TodayCardMedia::Kind;

// The entries hold only addresses of cellClass objects, which are constants even though the
// objects are defined in other source files. So constinit can guarantee that the table is ready
// before any dynamic initialization, whatever the link order.
constinit const TodayCardClasses todayCardClasses({
    {Kind::artwork, &TodayCardCollectionViewCellWithBackground::cellClass},
    {Kind::brandedSingleApp, &BrandedAppTodayCardCollectionViewCell::cellClass},
    {Kind::list, &ListTodayCardCollectionViewCell::cellClass},
    {Kind::inAppPurchase, &InAppPurchaseTodayCardCollectionViewCell::cellClass},
    {Kind::river, &RiverTodayCardCollectionViewCell::cellClass},
    {Kind::appIcon, &AppIconTodayCardCollectionViewCell::cellClass},
    {Kind::grid, &GridTodayCardCollectionViewCell::cellClass},
    {Kind::video, &VideoTodayCardCollectionViewCell::cellClass},
});

}  // namespace quellan
