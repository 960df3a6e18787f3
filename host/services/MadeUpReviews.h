#pragma once

#include "host/services/Products.h"

namespace host {

// Generates a review, for products that have more reviews than the catalogue contains. The same number always returns
// the same review.
CustomerReview madeUpReview(int number);

}  // namespace host
