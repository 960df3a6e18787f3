#include "platform/base/Text.h"

#include <unicode/brkiter.h>
#include <unicode/bytestream.h>
#include <unicode/casemap.h>
#include <unicode/numberformatter.h>
#include <unicode/smpdtfmt.h>
#include <unicode/stsearch.h>
#include <unicode/tblcoll.h>
#include <unicode/timezone.h>
#include <unicode/utext.h>
#include <unicode/utf8.h>

#include <array>
#include <charconv>
#include <cmath>
#include <mutex>
#include <sstream>
#include <utility>
#include <vector>

#include "platform/base/Bundle.h"
#include "platform/base/Date.h"

namespace ui {

struct LocaleFormats {
    const Bundle* bundle;  // the bundle that `locale` was read from; null if set by a LocaleGuard
    icu::Locale locale;
    std::unique_ptr<const icu::TimeZone> timeZone;
    icu::Locale localeOfNumbers = locale;
    icu::number::LocalizedNumberFormatter numbers =
        icu::number::NumberFormatter::withLocale(localeOfNumbers).precision(icu::number::Precision::maxFraction(3));
};

namespace {

// Days are named in the language of the interface, numbers are formatted for the user's region.
std::shared_ptr<const LocaleFormats> usersFormats() {
    icu::Locale user = icu::Locale::getDefault();
    // en_US_POSIX, the default without any language setting, would format 1234567 without separators.
    if (std::string_view(user.getName()) == "en_US_POSIX") user = icu::Locale::getUS();
    const Bundle& bundle = Bundle::main();
    return std::make_shared<LocaleFormats>(&bundle, icu::Locale(bundle.text("LANGUAGE").c_str(), user.getCountry()),
                                           std::unique_ptr<icu::TimeZone>(icu::TimeZone::createDefault()), user);
}

std::mutex formatsMutex;

std::shared_ptr<const LocaleFormats>& currentFormats() {
    static auto& formats = *new std::shared_ptr<const LocaleFormats>(usersFormats());
    return formats;
}

std::shared_ptr<const LocaleFormats> formats() {
    std::lock_guard lock(formatsMutex);
    auto& current = currentFormats();
    if (current->bundle && current->bundle != &Bundle::main()) current = usersFormats();
    return current;
}

std::shared_ptr<const LocaleFormats> exchangeFormats(std::shared_ptr<const LocaleFormats> formats) {
    std::lock_guard lock(formatsMutex);
    return std::exchange(currentFormats(), std::move(formats));
}

icu::StringPiece piece(std::string_view text) { return {text.data(), static_cast<int32_t>(text.size())}; }
icu::UnicodeString utf16(std::string_view text) { return icu::UnicodeString::fromUTF8(piece(text)); }

std::string utf8(const icu::UnicodeString& text) {
    std::string result;
    return text.toUTF8String(result);
}

// Calls visit(character, index of its first byte) for each character, with U+FFFD for invalid sequences.
template <typename Visit>
void forEachCharacter(std::string_view text, Visit visit) {
    for (size_t next = 0; next < text.size();) {
        size_t start = next;
        UChar32 character;
        U8_NEXT_OR_FFFD(text.data(), next, text.size(), character);
        visit(character, start);
    }
}

constexpr std::string_view unreserved = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";

std::string percentEncoded(std::string_view text, std::string_view plain) {
    constexpr std::string_view digits = "0123456789ABCDEF";
    std::string result;
    for (char character : text) {
        auto byte = static_cast<unsigned char>(character);
        if (plain.find(character) != plain.npos)
            result += character;
        else
            result.append({'%', digits[byte >> 4], digits[byte & 15]});
    }
    return result;
}

}  // namespace

std::string upperCased(std::string_view text) {
    std::string result;
    icu::StringByteSink<std::string> sink(&result, text.size());
    UErrorCode status = U_ZERO_ERROR;
    icu::CaseMap::utf8ToUpper(formats()->locale.getName(), 0, piece(text), sink, nullptr, status);
    return result;
}

std::string lowerCased(std::string_view text) {
    std::string result;
    icu::StringByteSink<std::string> sink(&result, text.size());
    UErrorCode status = U_ZERO_ERROR;
    icu::CaseMap::utf8ToLower("", 0, piece(text), sink, nullptr, status);
    return result;
}

std::string evenlySpaced(std::string_view text) {
    std::istringstream words{std::string(text)};
    std::string result;
    for (std::string word; words >> word; result += word)
        if (!result.empty()) result += ' ';
    return result;
}

size_t characterCount(std::string_view text) { return characterBounds(text).size() - 1; }

std::vector<size_t> characterBounds(std::string_view text) {
    UErrorCode status = U_ZERO_ERROR;
    std::unique_ptr<icu::BreakIterator> characters(
        icu::BreakIterator::createCharacterInstance(icu::Locale::getRoot(), status));
    icu::LocalUTextPointer content(utext_openUTF8(nullptr, text.data(), int64_t(text.size()), &status));
    characters->setText(content.getAlias(), status);
    std::vector<size_t> bounds = {0};
    while (characters->next() != icu::BreakIterator::DONE) bounds.push_back(size_t(characters->current()));
    return bounds;
}

size_t utf16Length(std::string_view text) { return utf16(text).length(); }

std::optional<TextRange> lastRange(std::string_view needle, std::string_view text) {
    size_t start = needle.empty() ? text.npos : text.rfind(needle);
    if (start == text.npos) return {};
    return TextRange{start, needle.size()};
}

std::optional<TextRange> firstMatch(std::string_view term, std::string_view text) {
    UErrorCode status = U_ZERO_ERROR;
    // In each group of Arabic letters, users often type the first for the others. ICU alone would distinguish them.
    constexpr char16_t rules[] = u"[strength 1][alternate shifted]&ا<<آ<<أ<<إ<<ٱ&و<<ؤ&ي<<ى<<ئ&ه<<ة&9<' '";
    static auto& letters = *new icu::RuleBasedCollator(rules, status);
    static auto& words = *new icu::RuleBasedCollator(icu::UnicodeString(rules) + u"='-'=' & '", status);
    icu::UnicodeString wanted = utf16(term), content = utf16(text);
    if (letters.compare(wanted, icu::UnicodeString(), status) == UCOL_EQUAL) return {};  // term has only punctuation
    for (icu::RuleBasedCollator* collator : {&letters, &words}) {
        icu::StringSearch search(wanted, content, collator, nullptr, status);
        int32_t start = search.first(status);
        if (U_FAILURE(status) || start == USEARCH_DONE) continue;
        std::vector<size_t> bytes;  // position in `text` of each UTF-16 unit
        forEachCharacter(
            text, [&](UChar32 character, size_t byte) { bytes.resize(bytes.size() + U16_LENGTH(character), byte); });
        bytes.push_back(text.size());
        return TextRange{bytes[start], bytes[start + search.getMatchedLength()] - bytes[start]};
    }
    return {};
}

std::string fill(std::string_view format, std::span<const std::string_view> arguments) {
    std::string result;
    for (std::string_view argument : arguments) {
        size_t place = format.find("{}");
        if (place == format.npos) break;
        result.append(format.substr(0, place)).append(argument);
        format.remove_prefix(place + 2);
    }
    return result.append(format);
}

std::string fill(std::string_view format, std::string_view argument) { return fill(format, std::span(&argument, 1)); }

std::string percentEncoded(std::string_view text) { return percentEncoded(text, unreserved); }

std::optional<std::string> percentEncodedForHost(std::string_view text) {
    for (size_t next = 0; next < text.size();) {
        UChar32 character;
        U8_NEXT(text.data(), next, text.size(), character);
        if (character < 0) return {};
    }
    return percentEncoded(text, std::string(unreserved).append("!$&'()*+,;="));
}

std::string latin1(std::string_view text) {
    std::string result;
    forEachCharacter(
        text, [&](UChar32 character, size_t) { result += character <= 0xFF ? static_cast<char>(character) : '?'; });
    return result;
}

std::string numberText(double number) {
    UErrorCode status = U_ZERO_ERROR;
    return utf8(formats()->numbers.formatDouble(number, status).toString(status));
}

std::string numberText(int64_t number) {
    UErrorCode status = U_ZERO_ERROR;
    return utf8(formats()->numbers.formatInt(number, status).toString(status));
}

std::string dateText(Date date, std::string_view pattern) {
    UErrorCode status = U_ZERO_ERROR;
    auto current = formats();
    icu::SimpleDateFormat format(utf16(pattern), current->locale, status);
    format.setTimeZone(*current->timeZone);
    icu::UnicodeString result;
    return utf8(format.format(std::round(date.secondsSince1970 * 1000), result));
}

std::string fixedText(double number, int decimals) {
    std::string text(std::numeric_limits<double>::max_exponent10 + 3 + decimals, '\0');
    char* end = std::to_chars(text.data(), text.data() + text.size(), number, std::chars_format::fixed, decimals).ptr;
    text.resize(end - text.data());
    return text;
}

std::string shortestText(double number) {
    double size = std::abs(number);
    bool hasExponent = size != 0 && !(size >= 1e-4 && size < 1e16);
    std::array<char, 64> text;
    char* end = hasExponent ? std::to_chars(text.begin(), text.end(), number).ptr
                            : std::to_chars(text.begin(), text.end(), number, std::chars_format::fixed).ptr;
    std::string result(text.begin(), end);
    return hasExponent || result.find('.') != result.npos ? result : result + ".0";
}

std::optional<std::string> clockText(double seconds) {
    if (!std::isfinite(seconds)) return {};
    double whole = std::floor(std::max(seconds, 0.0));
    auto twoDigits = [](double number) { return (number < 10 ? "0" : "") + fixedText(number, 0); };
    return twoDigits(std::floor(whole / 60)) + ":" + twoDigits(std::fmod(whole, 60));
}

LocaleGuard::LocaleGuard(const char* locale, const char* timeZone)
    : former_(exchangeFormats(std::make_shared<LocaleFormats>(
          nullptr, icu::Locale(locale), std::unique_ptr<icu::TimeZone>(icu::TimeZone::createTimeZone(timeZone))))) {}

LocaleGuard::~LocaleGuard() { exchangeFormats(std::move(former_)); }

}  // namespace ui
