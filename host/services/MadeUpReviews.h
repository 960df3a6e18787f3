#pragma once

#include "host/services/Products.h"

namespace host {

// An opinion that nobody wrote down in the catalogue, for products with very many of them. The same number always gives
// the same one.
CustomerReview madeUpReview(int number);

}  // namespace host
