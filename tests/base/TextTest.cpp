/*
 * Checks the text functions: letter case, character counts, search, placeholders, encodings, and
 * the formatting of numbers and dates. Most tests are tables of input and expected result. Guards
 * set the region for a scope, because some results must follow the region and others must not.
 * Search results are byte ranges in the UTF-8 text.
 */
#include "platform/base/Text.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <iostream>
#include <limits>

#include "platform/base/Date.h"
#include "tests/support/HostTexts.h"

using namespace ui;

namespace {

constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();
constexpr double infinity = std::numeric_limits<double>::infinity();

const std::string broken = "ab\xC3(\xF0\x9F";  // two incomplete UTF-8 sequences

// Turns a range into the text it covers, so that a failing case shows words instead of offsets.
std::string found(std::optional<TextRange> range, std::string_view text) {
    return range ? std::string(text.substr(range->start, range->length)) : "none";
}

}  // namespace

TEST(Text, ChangesLetterCase) {
    {
        LocaleGuard english("en_US");
        EXPECT_EQ(upperCased("Straße in Iași, éclair"), "STRASSE IN IAȘI, ÉCLAIR");
        EXPECT_EQ(upperCased("iı"), "II");
    }
    LocaleGuard turkish("tr_TR");
    // In Turkish, the dotted i keeps its dot as a capital. Lower-casing does not follow the region
    // here, or "TITLE" would get a dotless ı.
    EXPECT_EQ(upperCased("iı"), "İI");
    EXPECT_EQ(lowerCased("TITLE ÉCLAIR"), "title éclair");
}

TEST(Text, CountsVisibleCharacters) {
    struct {
        const char* text;
        size_t characters, utf16;
    } cases[] = {
        {"", 0, 0}, {"Café", 4, 4}, {"Cafe\u0301", 4, 5}, {"👩‍👩‍👧", 1, 8}, {"🇩🇪🇫🇷", 2, 8}, {"\r\n", 1, 2},
    };
    for (auto& [text, characters, utf16] : cases) {
        EXPECT_EQ(characterCount(text), characters) << text;
        EXPECT_EQ(utf16Length(text), utf16) << text;
    }
}

TEST(Text, FindsRanges) {
    std::string_view title = "Big Game: the big game";
    // The last "ig" is in the second "big", at byte 15. Unlike firstMatch(), lastRange() minds
    // letter case, so "Game" is found at 4 and not at 18.
    EXPECT_EQ(lastRange("ig", title), (TextRange{15, 2}));
    EXPECT_EQ(lastRange("Game", title), (TextRange{4, 4}));
    EXPECT_EQ(firstMatch("BIG", title), (TextRange{0, 3}));

    for (auto find : {lastRange, firstMatch}) {
        EXPECT_EQ(find("", title), std::nullopt);
        EXPECT_EQ(find("", ""), std::nullopt);
        EXPECT_EQ(find("gamers", title), std::nullopt);
        EXPECT_EQ(find("a longer text than the one searched", title), std::nullopt);
    }
}

// Matching ignores case, accents, punctuation and the shape of apostrophes, and treats several
// forms of Arabic letters as equal. A hyphen in the text matches a space or nothing, but a space
// is not skipped: "her" doesn't match the "he r" in "The returns". A term of mere punctuation
// finds nothing.
TEST(Text, FindsSearchTerms) {
    struct {
        const char *term, *text, *found;
    } cases[] = {
        {"captain biscuit's", "Ask Captain Biscuit’s crew", "Captain Biscuit’s"},
        {"two geese one lift", "👍 Two Geese, One Lift", "Two Geese, One Lift"},
        {"souffle", "A soufflé falls", "soufflé"},
        {"ÄRZTE", "Die Ärzte live", "Ärzte"},
        {"μουσική", "ΜΟΥΣΙΚΉ σήμερα", "ΜΟΥΣΙΚΉ"},
        {"STRASSE", "Straße 7", "Straße"},
        {"s", "Groß, so", "s"},  // the ß matches "ss", but not "s"
        {"wake up", "The Wake-Up Call", "Wake-Up"},
        {"wakeup", "The Wake-Up Call", "Wake-Up"},
        {"forty-five", "Forty five shows", "Forty five"},
        {"spleen company", "Café Spleen & Company", "Spleen & Company"},
        {"الف ليله", "كتاب ألف ليلة", "ألف ليلة"},
        {"إسلام فؤاد", "اسلام فواد", "اسلام فواد"},
        {"مصطفي", "مصطفى", "مصطفى"},
        {"her", "The returns", "none"},
        {"!", "Stop!", "none"},
        {"-", "Wake-Up Call", "none"},
    };
    for (auto& [term, text, range] : cases) EXPECT_EQ(found(firstMatch(term, text), text), range) << term;
}

TEST(Text, AcceptsInvalidSequences) {
    // Each incomplete sequence counts as one character: a, b, the first one, the parenthesis, the
    // second one.
    EXPECT_EQ(characterCount(broken), 5);
    EXPECT_EQ(utf16Length(broken), 5);
    EXPECT_EQ(upperCased(broken), "AB\xC3(\xF0\x9F");
    EXPECT_EQ(lowerCased(broken), broken);
    EXPECT_EQ(latin1(broken), "ab?(?");
    EXPECT_EQ(firstMatch("B\xC3", broken), (TextRange{1, 2}));
    // There is no partial result, since a host could not decode it.
    EXPECT_EQ(percentEncodedForHost(broken), std::nullopt);
}

TEST(Text, FillsOnlyPlaceholders) {
    EXPECT_EQ(fill("100 % {}", "50 %d"), "100 % 50 %d");
    EXPECT_EQ(fill("No place", "text"), "No place");
    EXPECT_EQ(fill("{} of {}", "1"), "1 of {}");
    std::string_view arguments[] = {"a {} in content", "2"};
    // Inserted text is not searched for placeholders, so the braces in the first argument stay.
    // The third placeholder has no argument and stays as well.
    EXPECT_EQ(fill("{} of {}, {}", arguments), "a {} in content of 2, {}");
}

TEST(Text, EncodesForOtherSystems) {
    EXPECT_EQ(percentEncodedForHost("Big Game"), "Big%20Game");
    // The é is encoded as its two UTF-8 bytes.
    EXPECT_EQ(percentEncodedForHost("50% / é#?@:[1]"), "50%25%20%2F%20%C3%A9%23%3F%40%3A%5B1%5D");
    EXPECT_EQ(latin1("é, ÿ, €, 👍"), "\xE9, \xFF, ?, ?");
}

TEST(Text, FormatsNumbersForTheRegion) {
    {
        LocaleGuard german("de_DE");
        EXPECT_EQ(numberText(2.5), "2,5");
        EXPECT_EQ(numberText(1234567), "1.234.567");
    }
    LocaleGuard english("en_US");
    EXPECT_EQ(numberText(4.0), "4");
    EXPECT_EQ(numberText(4.0 / 3), "1.333");
    // This is -(2^53 + 1), which a double cannot hold, so the last digit shows that integers are
    // not converted to one.
    EXPECT_EQ(numberText(int64_t{-9007199254740993}), "-9,007,199,254,740,993");
}

TEST(Text, NamesDaysInTheLanguageOfTheInterface) {
    // Needed because the locale of the environment has to be set before the first text is
    // formatted.
    testing::FLAGS_gtest_death_test_style = "threadsafe";  // starts a process that has not formatted anything yet
    auto writeOnDesktopIn = [](const char* locale) {
        setenv("LC_ALL", locale, 1);
        std::cerr << dateText(Date{1714555800}, "EEEE, MMMM d") << ", " << numberText(1234.5);
        // Ends the child process at once, without running destructors or exit handlers.
        std::_Exit(0);
    };
    // The names of days and months stay English in all three cases, while the separators in the
    // number follow the locale. French groups digits with a narrow no-break space.
    for (const auto& [locale, text] : {std::pair{"C", "Wednesday, May 1, 1,234.5"},
                                       {"de_DE.UTF-8", "Wednesday, May 1, 1.234,5"},
                                       {"fr_FR.UTF-8", "Wednesday, May 1, 1\u202F234,5"}})
        EXPECT_EXIT(writeOnDesktopIn(locale), testing::ExitedWithCode(0), text);
}

TEST(Text, NamesDaysInTheLanguageOfTheHostSetAfterTheFirstText) {
    // Formats something first, so that a language remembered from then would make the next check
    // fail.
    numberText(5);
    HostTexts german(R"({"LANGUAGE": "de"})");
    EXPECT_EQ(dateText(Date{1714555800}, "EEEE, d. MMMM"), "Mittwoch, 1. Mai");
}

TEST(Text, FormatsNumbersIndependentlyOfTheRegion) {
    LocaleGuard german("de_DE");
    EXPECT_EQ(fixedText(4.46, 1), "4.5");
    EXPECT_EQ(fixedText(3, 0), "3");
    // The largest double has 309 digits before the point. The sign, the point and two decimals
    // make 313.
    EXPECT_EQ(fixedText(-std::numeric_limits<double>::max(), 2).size(), 313);

    struct {
        double number;
        const char* text;
    } cases[] = {{5, "5.0"},
                 {0.5, "0.5"},
                 {0, "0.0"},
                 {0.1 + 0.2, "0.30000000000000004"},
                 {-1e15, "-1000000000000000.0"},
                 {1e16, "1e+16"},
                 {1e-5, "1e-05"},
                 {0.0001, "0.0001"},
                 {notANumber, "nan"},
                 {infinity, "inf"}};
    for (auto& [number, text] : cases) EXPECT_EQ(shortestText(number), text);
}

TEST(Text, FormatsClockTimes) {
    struct {
        double seconds;
        std::optional<std::string> text;
    } cases[] = {{0, "00:00"},  {65, "01:05"},    {59.99, "00:59"}, {3725, "62:05"},
                 {-3, "00:00"}, {6000, "100:00"}, {notANumber, {}}, {infinity, {}}};
    for (auto& [seconds, text] : cases) EXPECT_EQ(clockText(seconds), text) << seconds;
}

TEST(Text, FormatsDates) {
    Date date{1714555800.25};
    LocaleGuard berlin("de_DE", "Europe/Berlin");
    // The date is 09:30 in UTC, and Berlin is two hours ahead in May.
    EXPECT_EQ(dateText(date, "dd/MM HH:mm:ss.SS"), "01/05 11:30:00.25");
    EXPECT_EQ(dateText(date, "d. MMMM yyyy"), "1. Mai 2024");
    dateText(Date{infinity}, "dd/MM");  // must not crash
    dateText(Date{notANumber}, "dd/MM");
}
