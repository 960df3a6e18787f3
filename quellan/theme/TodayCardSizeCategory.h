#pragma once

namespace quellan {

// The width of a card on the Today page.
enum class TodayCardSizeCategory { normal, wide, extraWide };

}  // namespace quellan
