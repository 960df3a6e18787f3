#pragma once

namespace quellan {

// How much of a row of the today page a card takes.
enum class TodayCardSizeCategory { normal, wide, extraWide };

}  // namespace quellan
