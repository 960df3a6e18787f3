/*
 * Finds web addresses, mail addresses and phone numbers in UTF-8 text and returns their byte
 * ranges with the URLs that open them. Two scans run independently over the same text: one cuts it
 * into words and tries to read an address in each, the other reads runs of digit groups and judges
 * them by their sizes. Both produce their links in text order, on which the final merge and the
 * removal of overlaps rely. A link's position is computed from the pointer of a string view, so
 * the helpers must return views of the caller's text, not of a copy.
 */
#include "platform/text/LinkDetection.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <array>
#include <optional>

namespace ui {

namespace {

constexpr auto npos = std::string_view::npos;

bool isDigit(char c) { return c >= '0' && c <= '9'; }
bool isLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }
bool isLetterOrDigit(char c) { return isDigit(c) || isLetter(c); }

std::string lowerCasedAscii(std::string_view text) {
    std::string lower(text);
    for (char& c : lower) {
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    }
    return lower;
}

// Excludes Chinese, Japanese and Korean characters: they often follow an address without a space.
bool isAllowedInAddress(UChar32 c) {
    if (c < 0x80) return c > ' ' && c != 0x7F && c != '<' && c != '>' && c != '"';
    // An invalid byte arrives here as U+FFFD. Like the curly quotes and dashes from U+2010 on, it
    // lies above the limit and ends the address.
    return c < 0x2000 && !u_isUWhiteSpace(c) && !u_ispunct(c);
}

// Removes punctuation that belongs to the sentence, and brackets that were opened before the address.
std::string_view withoutPunctuationAtEnd(std::string_view address) {
    constexpr std::string_view opening = "([{", closing = ")]}";
    // Counts once, before the loop, so that a long row of brackets takes linear time. A count
    // above 0 is the number of closing brackets without a partner: "example.com/a_(b))" has 2
    // closing and 1 opening, so one ")" is removed and "example.com/a_(b)" remains.
    std::array<std::ptrdiff_t, 3> unopened;
    for (size_t i = 0; i < unopened.size(); ++i) {
        unopened[i] = std::ranges::count(address, closing[i]) - std::ranges::count(address, opening[i]);
    }
    while (!address.empty()) {
        char last = address.back();
        size_t bracket = closing.find(last);
        bool isRemoved = bracket == npos ? std::string_view(".,:;!?'([{").find(last) != npos : unopened[bracket]-- > 0;
        if (!isRemoved) break;
        address.remove_suffix(1);
    }
    return address;
}

// Returns "com" for "Example.COM", and nullopt if `host` isn't a valid host name with a dot.
std::optional<std::string> topLevelDomain(std::string_view host) {
    size_t label = 0;
    for (size_t i = 0; i <= host.size(); ++i) {
        bool endsLabel = i == host.size() || host[i] == '.';
        if (!endsLabel && !isLetterOrDigit(host[i]) && host[i] != '-') return {};
        if (!endsLabel) continue;
        // The test for an empty label must come first: it rejects "a..com" and an empty host
        // before host[label] and host[i - 1] are read, which could lie outside the host.
        if (i == label || host[label] == '-' || host[i - 1] == '-') return {};
        if (i < host.size()) label = i + 1;
    }
    std::string_view domain = host.substr(label);
    if (label == 0 || domain.size() < 2 || !std::ranges::all_of(domain, isLetter)) return {};
    return lowerCasedAscii(domain);
}

// A host without "http://" or "www." must be in a common domain: "the end.Next" may just lack a space.
bool isCommonDomain(std::string_view domain) {
    constexpr std::array<std::string_view, 16> common = {"com", "net", "org", "edu", "gov", "info", "io", "fm",
                                                         "tv",  "app", "co",  "uk",  "de",  "eu",   "ly", "be"};
    return std::ranges::find(common, domain) != common.end();
}

struct Address {
    std::string_view text;
    std::string_view scheme;  // must be inserted before the text to get a URL
};

// `lower` must be the lower-cased `word`. Changing only ASCII letters keeps the byte positions
// equal, so a position found in one is valid in the other.
std::optional<Address> addressWithScheme(std::string_view word, const std::string& lower) {
    size_t colon = lower.find("://");
    if (colon == npos) return {};
    std::string_view before = std::string_view(lower).substr(0, colon);
    size_t schemeSize = before.ends_with("https") ? 5 : before.ends_with("http") ? 4 : 0;
    std::string_view address = withoutPunctuationAtEnd(word.substr(colon - schemeSize));
    size_t host = schemeSize + 3;
    if (schemeSize == 0 || address.size() <= host || !isLetterOrDigit(address[host])) return {};
    return Address{address, ""};
}

std::optional<Address> bareAddress(std::string_view word, const std::string& lower) {
    size_t start = size_t(std::ranges::find_if(word, isLetterOrDigit) - word.begin());
    std::string_view address = withoutPunctuationAtEnd(word.substr(start));
    auto domain = topLevelDomain(address.substr(0, address.find_first_of("/?#")));
    if (!domain || !(isCommonDomain(*domain) || lower.compare(start, 4, "www.") == 0)) return {};
    return Address{address, "https://"};
}

std::optional<Address> mailAddress(std::string_view word) {
    size_t at = word.find('@');
    if (at == npos) return {};
    auto isOfName = [](char c) { return isLetterOrDigit(c) || std::string_view("._%+-").find(c) != npos; };
    auto isOfHost = [](char c) { return isLetterOrDigit(c) || c == '.' || c == '-'; };
    size_t start = at, end = at + 1;
    while (start > 0 && isOfName(word[start - 1])) --start;
    while (end < word.size() && isOfHost(word[end])) ++end;
    while (word[end - 1] == '.' || word[end - 1] == '-') --end;
    if (start == at || !topLevelDomain(word.substr(at + 1, end - at - 1))) return {};
    return Address{word.substr(start, end - start), "mailto:"};
}

std::optional<Address> addressIn(std::string_view word) {
    std::string lower = lowerCasedAscii(word);
    if (auto address = addressWithScheme(word, lower)) return address;
    if (auto address = bareAddress(word, lower)) return address;
    return mailAddress(word);
}

// The digits of a possible phone number, in groups that are separated by spaces or punctuation.
struct DigitGroups {
    size_t end = 0;  // after the last digit
    size_t digitCount = 0;
    std::vector<size_t> sizes;
    std::vector<std::string_view> separators;  // before each group
};

DigitGroups readDigits(std::string_view text, size_t start) {
    DigitGroups groups;
    size_t separator = start;
    for (size_t i = start; i < text.size(); ++i) {
        if (isDigit(text[i])) {
            if (groups.sizes.empty() || i > groups.end) {
                groups.sizes.push_back(0);
                groups.separators.push_back(text.substr(separator, i - separator));
            }
            ++groups.sizes.back();
            ++groups.digitCount;
            groups.end = separator = i + 1;
        } else if (std::string_view(" -./()").find(text[i]) == npos || i - separator >= 2) {
            // Ends the number at another character or at the third separator in a row, as in "030
            // - 12". A "+" is accepted only as the very first character.
            if (i > start || text[i] != '+') break;
        }
    }
    return groups;
}

// Accepts international numbers ("+49 …"), groups of 3, 3 and 4 digits, also after a 1, and numbers that begin with 0
// and have a separate area code. Others may be dates, prices or ISBNs.
bool isPhoneNumber(std::string_view text, const DigitGroups& groups) {
    const auto& sizes = groups.sizes;
    if (text.starts_with('+')) return groups.digitCount >= 8 && groups.digitCount <= 15;
    char first = *std::ranges::find_if(text, isDigit);
    if (sizes == std::vector<size_t>{3, 3, 4}) return first != '0' && first != '1';
    if (sizes == std::vector<size_t>{1, 3, 3, 4}) return first == '1';
    // For example, "(030) 1234-5678" has 11 digits and an area code of 3, and passes.
    // "0-306-40615-2" has 10 digits, but its first group has only 1.
    if (first != '0' || groups.digitCount < 9 || groups.digitCount > 12) return false;
    if (sizes.size() < 2 || sizes[0] < 2 || sizes[0] > 5) return false;
    // The separators before the first group and after the area code may differ from the rest;
    // those between later groups must be equal. With two groups there is nothing left to compare.
    return std::all_of(groups.separators.begin() + 2, groups.separators.end(),
                       [&](std::string_view separator) { return separator == groups.separators.back(); });
}

std::string phoneUrl(std::string_view number) {
    std::string dialed(number);
    size_t trunkPrefix = dialed.find("(0)");  // used only within the country
    // Must happen before the brackets are erased: "+49 (0)30 1234567" becomes "+49301234567".
    if (dialed.starts_with('+') && trunkPrefix != npos) dialed.erase(trunkPrefix, 3);
    std::erase_if(dialed, [](char c) { return !isDigit(c) && c != '+'; });
    return "tel:" + dialed;
}

std::vector<DetectedLink> webLinks(std::string_view text) {
    std::vector<DetectedLink> links;
    // `next` moves past the character that ends a word, while `end` stays before it. So each round
    // consumes at least one character, even between two spaces, where the word is empty.
    for (size_t start = 0, next = 0; start < text.size(); start = next) {
        size_t end = start;
        while (next < text.size()) {
            UChar32 character;
            U8_NEXT_OR_FFFD(text.data(), next, text.size(), character);
            if (!isAllowedInAddress(character)) break;
            end = next;
        }
        auto address = addressIn(text.substr(start, end - start));
        if (!address) continue;
        links.push_back({{size_t(address->text.data() - text.data()), address->text.size()},
                         std::string(address->scheme).append(address->text)});
    }
    return links;
}

std::vector<DetectedLink> phoneNumbers(std::string_view text) {
    std::vector<DetectedLink> numbers;
    for (size_t i = 0; i < text.size(); ++i) {
        if (!isDigit(text[i]) && text[i] != '+' && text[i] != '(') continue;
        DigitGroups groups = readDigits(text, i);
        if (groups.digitCount == 0) continue;
        std::string_view number = text.substr(i, groups.end - i);
        auto continuesWord = [](char c) { return isLetterOrDigit(c) || std::string_view("-./=_#$%&").find(c) != npos; };
        bool isWhole =
            (i == 0 || !continuesWord(text[i - 1])) && (groups.end == text.size() || !isLetter(text[groups.end]));
        if (isWhole && isPhoneNumber(number, groups)) numbers.push_back({{i, number.size()}, phoneUrl(number)});
        // Continues after the last digit, even if the number was rejected, so digits in the middle
        // of a run are not tried as a start of their own.
        i = groups.end - 1;
    }
    return numbers;
}

}  // namespace

std::vector<DetectedLink> detectLinks(std::string_view text, const std::set<TextDetection>& kinds) {
    std::vector<DetectedLink> web, numbers, links;
    if (kinds.contains(TextDetection::link)) web = webLinks(text);
    if (kinds.contains(TextDetection::phoneNumber)) numbers = phoneNumbers(text);
    auto start = [](const DetectedLink& link) { return link.range.start; };
    std::ranges::merge(web, numbers, std::back_inserter(links), {}, start, start);
    size_t end = 0;
    std::erase_if(links, [&](const DetectedLink& link) {  // overlapping ones, such as digits within an address
        bool overlaps = link.range.start < end;
        if (!overlaps) end = link.range.end();
        return overlaps;
    });
    return links;
}

}  // namespace ui
