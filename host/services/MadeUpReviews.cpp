/*
 * Computes a customer review from its number alone, without randomness or stored state, by picking
 * from three fixed lists and varying stars, age and length with remainders.
 */
#include "host/services/MadeUpReviews.h"

#include <array>

namespace host {

namespace {

constexpr std::array titles{"Every single week",   "My neighbour agrees",      "Good for washing up",
                            "Two stops too far",   "Better with headphones",   "Not for my parrot",
                            "A warm voice",        "Started at the wrong end", "Longer, please",
                            "I wrote to them once"};

constexpr std::array names{"ida_on_the_tram", "Mr Pemberton", "turnip",      "K. Aaltonen",
                           "upstairs_cello",  "Bee",          "nine o’clock"};

constexpr std::array sentences{
    "I listen on the way to work and then walk once around the building to hear the end.",
    "The dog leaves the room when the music starts, but comes back for the interviews.",
    "There was an episode about doors that I still think about when I open one.",
    "Could be shorter.",
    "My sister and I hear it at the same time in two cities and do not talk until it is over.",
    "The sound got better after the second series, or my kitchen did.",
    "I missed my stop twice, which I count as praise.",
    "They answer letters.",
    "Somebody should give these people a bigger table.",
    "I do not agree with a word of it and have not missed one.",
    "Put it on while you paint a fence, and the fence will be done."};

}  // namespace

CustomerReview madeUpReview(int number) {
    constexpr int longest = 14;
    size_t place = size_t(number);
    CustomerReview review;
    // Gives 5 stars, less 1 or 2 for some numbers: 3 leaves 4 stars, 5 leaves 3, and 38, where
    // both remainders match, leaves 2.
    review.stars = 5 - (number % 7 == 3) - 2 * (number % 11 == 5);
    review.daysAgo = 20 + 2 * number;
    review.reviewer = names[place % names.size()];
    review.title = titles[place % titles.size()];
    review.text = sentences[place % sentences.size()];
    // Appends the sentences that follow the first one in the list, wrapping around at its end. For
    // number 3, 9 % 14 adds nine: those at 4 to 10, then 0 and 1.
    for (size_t next = 1; next <= place * place % longest; ++next)
        *review.text += std::string(" ") + sentences[(place + next) % sentences.size()];
    // Dates the response one day after the review: number 4 is 28 days old and answered 27 days
    // ago.
    if (number % 9 == 4) review.response = {*review.daysAgo - 1, "Thank you. The table has been ordered."};
    return review;
}

}  // namespace host
