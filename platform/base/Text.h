#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace ui {

struct Date;

// Texts are UTF-8 and compare by their bytes. A broken sequence counts as one unknown character.

// Bytes of a text.
struct TextRange {
    size_t start = 0;
    size_t length = 0;

    size_t end() const { return start + length; }
    bool operator==(const TextRange&) const = default;
};

std::string upperCased(std::string_view text);    // by the rules of the texts' language
std::string lowerCased(std::string_view text);    // the same for every user
std::string evenlySpaced(std::string_view text);  // one space between its words, and none around them

size_t characterCount(std::string_view text);                // as a reader counts: a flag or an accented letter is one
std::vector<size_t> characterBounds(std::string_view text);  // the byte each of them starts at, and the text's end
size_t utf16Length(std::string_view text);                   // the measure of length limits

// An empty needle is never found.
std::optional<TextRange> lastRange(std::string_view needle, std::string_view text);

// Where a text first has what somebody searches for. Letter case, accents and punctuation do not matter;
// "wakeup" and "wake up" are both in "Wake-Up".
std::optional<TextRange> firstMatch(std::string_view term, std::string_view text);

// Puts each argument where the format has the next {}. Everything else stays as typed, in format and arguments.
std::string fill(std::string_view format, std::span<const std::string_view> arguments);
std::string fill(std::string_view format, std::string_view argument);

std::string percentEncoded(std::string_view text);                        // safe in any part of an address
std::optional<std::string> percentEncodedForHost(std::string_view text);  // none for broken text
std::string latin1(std::string_view text);  // a byte for each character, '?' for those that Latin-1 lacks

// Numbers as the user writes them, names of days and months in the texts' language.
std::string numberText(double number);  // up to three decimals
std::string numberText(int64_t number);
inline std::string numberText(int number) { return numberText(int64_t{number}); }
std::string dateText(Date date, std::string_view pattern);  // "dd/MM HH:mm:ss.SS", in the current time zone

// The same for every user.
std::string fixedText(double number, int decimals);
std::string shortestText(double number);  // as few digits as tell it from every other number, one decimal at least

// Minutes and seconds of a clock, rounded down: "01:05", "62:05". None for a time that is not finite.
std::optional<std::string> clockText(double seconds);

struct LocaleFormats;  // a locale and time zone with its formats

// While one lives, texts are written for this locale and time zone instead of the user's.
class LocaleGuard {
public:
    explicit LocaleGuard(const char* locale, const char* timeZone = "UTC");
    ~LocaleGuard();
    LocaleGuard(const LocaleGuard&) = delete;
    LocaleGuard& operator=(const LocaleGuard&) = delete;

private:
    std::shared_ptr<const LocaleFormats> former_;
};

}  // namespace ui
