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

// Texts are UTF-8. An invalid sequence counts as one unknown character.

// A range of bytes in a text.
struct TextRange {
    size_t start = 0;
    size_t length = 0;

    size_t end() const { return start + length; }
    bool operator==(const TextRange&) const = default;
};

std::string upperCased(std::string_view text);    // by the rules of the interface's language
std::string lowerCased(std::string_view text);    // independent of the language
std::string evenlySpaced(std::string_view text);  // words separated by single spaces, without space at the ends

size_t characterCount(std::string_view text);  // of visible characters: a flag or an accented letter counts as one
std::vector<size_t> characterBounds(std::string_view text);  // first byte of each visible character, and the text's end
size_t utf16Length(std::string_view text);                   // number of UTF-16 units, for limits that count these

// The last occurrence of `needle`, or nullopt, also if `needle` is empty.
std::optional<TextRange> lastRange(std::string_view needle, std::string_view text);

// The first match of a search term, ignoring case, accents and punctuation: "wakeup" and "wake up" match "Wake-Up".
std::optional<TextRange> firstMatch(std::string_view term, std::string_view text);

// Replaces each {} of the format by the next argument. Nothing is escaped or interpreted.
std::string fill(std::string_view format, std::span<const std::string_view> arguments);
std::string fill(std::string_view format, std::string_view argument);

std::string percentEncoded(std::string_view text);                        // safe in any part of a URL
std::optional<std::string> percentEncodedForHost(std::string_view text);  // nullopt if the text is not valid UTF-8
std::string latin1(std::string_view text);  // converted to Latin-1, with '?' for characters that it lacks

// Numbers are formatted for the user's region, and names of days and months are in the interface's language.
std::string numberText(double number);  // up to three decimals
std::string numberText(int64_t number);
inline std::string numberText(int number) { return numberText(int64_t{number}); }
std::string dateText(Date date, std::string_view pattern);  // "dd/MM HH:mm:ss.SS", in the current time zone

// Independent of the user's region.
std::string fixedText(double number, int decimals);
std::string shortestText(double number);  // with the fewest digits that identify the number: "0.1", "2.0", "1e+20"

// Minutes and seconds, rounded down: "01:05", "62:05". nullopt if `seconds` is not finite.
std::optional<std::string> clockText(double seconds);

struct LocaleFormats;  // a locale and a time zone with their formatters

// For tests: formats texts for this locale and time zone, instead of the user's, while it exists.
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
