/*
 * Shapes a paragraph with Pango into letters, glyphs and pieces whose widths are integers.
 * ShapedText::of() returns a cached result or lets a Shaper make one: it cleans the text, splits
 * it into items of one font and direction, shapes them, and adds their clusters in the order of
 * the text. Within the Shaper, most positions refer to the cleaned text, while letters and styles
 * refer to the original. Its counters for character, style and line width continue from cluster to
 * cluster, so a Shaper shapes one paragraph once. The context and the caches are static and
 * unlocked, hence the restriction to the main thread.
 */
#include "platform/text/ShapedText.h"

#include <hb.h>
#include <pango/pangocairo.h>
#include <unicode/uchar.h>
#include <unicode/utf8.h>

#include <algorithm>
#include <cmath>
#include <cstring>

#include "platform/base/EnumTable.h"
#include "platform/base/Fatal.h"
#include "platform/base/MainQueue.h"
#include "platform/graphics/Pixels.h"
#include "platform/text/RecentCache.h"

namespace ui {
namespace {

constexpr size_t cacheSize = 4'000'000;  // in bytes

// The context for all texts. It neither hints nor rounds, so that letters have the same proportions at every size.
PangoContext* context() {
    static PangoContext* context = [] {
        PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_new());
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        pango_cairo_context_set_font_options(made, options);
        cairo_font_options_destroy(options);
        pango_context_set_round_glyph_positions(made, FALSE);
        return made;
    }();
    return context;
}

constexpr EnumTable<PangoWeight, FontWeight::heavy> pangoWeights({
    {FontWeight::regular, PANGO_WEIGHT_NORMAL},
    {FontWeight::medium, PANGO_WEIGHT_MEDIUM},
    {FontWeight::semibold, PANGO_WEIGHT_SEMIBOLD},
    {FontWeight::bold, PANGO_WEIGHT_BOLD},
    {FontWeight::heavy, PANGO_WEIGHT_ULTRABOLD},
});

PangoAttribute* pangoFont(const Font& font, double scale) {
    double pixels = font.pointSize * scale;
    // The comparison is also false for NaN, which thus becomes 0.1 like zero and negative sizes.
    pixels = pixels > 0.1 ? std::min(pixels, 10'000.0) : 0.1;
    PangoFontDescription* description = pango_font_description_new();
    pango_font_description_set_family_static(description, "Inter,sans-serif");
    pango_font_description_set_weight(description, pangoWeights[font.weight]);
    pango_font_description_set_style(description, font.italic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
    pango_font_description_set_absolute_size(description, pixels * PANGO_SCALE);
    PangoAttribute* attribute = pango_attr_font_desc_new(description);
    pango_font_description_free(description);
    return attribute;
}

// Returns the cached face of the font, or creates it.
std::shared_ptr<const FontFace> faceOf(PangoFont* font) {
    static std::unordered_map<cairo_scaled_font_t*, std::shared_ptr<const FontFace>> faces;
    cairo_scaled_font_t* scaled = pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(font));
    if (auto found = faces.find(scaled); found != faces.end()) return found->second;
    // Drops only the cache's own references: pieces of existing texts share their faces and keep
    // them alive.
    if (faces.size() >= 500) faces.clear();
    return faces[scaled] = std::make_shared<FontFace>(scaled);
}

bool isControl(UChar32 character) {
    return character >= 0 && character != '\t' && u_charType(character) == U_CONTROL_CHAR;
}

// Limits the number of consecutive accents, invisible characters and spaces. Shaping thousands of them could take
// minutes, although only the first ones affect what is visible.
class SequenceLimit {
public:
    // Must be called once for each character, in order. The 31st character without width in a row
    // is the first to exceed the limit. Such a character returns before spaces_ changes, so
    // accents between spaces don't restart the count of spaces.
    bool isExceededBy(UChar32 next) {
        if (!hasWidth(next)) return ++withoutWidth_ > 30;  // no language writes more than a few
        spaces_ = isSpace(next) ? spaces_ + 1 : 0;
        if (spaces_ > 1'000) return true;  // already wider than any page
        withoutWidth_ = 0;
        return false;
    }

private:
    static bool isSpace(UChar32 character) {
        return character == ' ' || character == '\t' || (character > '~' && u_charType(character) == U_SPACE_SEPARATOR);
    }

    static bool hasWidth(UChar32 character) {
        if (character < 0 || character == '\t' || (character >= ' ' && character <= '~')) return true;
        return !isControl(character) && !(U_GET_GC_MASK(character) & (U_GC_MN_MASK | U_GC_ME_MASK)) &&
               !u_hasBinaryProperty(character, UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
    }

    int withoutWidth_ = 0, spaces_ = 0;
};

// A text that is safe for Pango, without invalid bytes, control characters and sequences that exceed SequenceLimit.
struct CleanText {
    explicit CleanText(std::string_view text) : text(text) {
        if (isClean(text)) return;
        SequenceLimit limit;
        for (std::int32_t at = 0, length = std::int32_t(text.size()); at < length;) {
            std::int32_t start = at;
            UChar32 character;
            U8_NEXT(text.data(), at, length, character);
            if (limit.isExceededBy(character)) continue;
            std::string_view clean = text.substr(start, at - start);
            if (character < 0) clean = "\uFFFD";
            // U+2060, the word joiner, is invisible and allows no line break, so the control
            // character keeps a position without being seen.
            if (isControl(character)) clean = "\u2060";
            storage += clean;
            // Gives the bytes just added the position of their character. The letter "a", a
            // control character and "b" become 5 bytes with the origins 0, 1, 1, 1, 2. The values
            // never decrease, which cleanByte() needs for its binary search.
            origins.resize(storage.size(), start);
        }
        // From here on `text` points into this object's own storage. In a copied or moved
        // CleanText it would still point to the old place, so the object must stay where it was
        // built.
        this->text = storage;
    }

    std::uint32_t origin(std::uint32_t byte) const { return origins.empty() ? byte : origins[byte]; }

    std::string_view text;
    std::string storage;
    std::vector<std::uint32_t> origins;  // the original position of each byte; empty if the text is unchanged

private:
    static bool isClean(std::string_view text) {
        SequenceLimit limit;
        for (std::int32_t at = 0, length = std::int32_t(text.size()); at < length;) {
            UChar32 character;
            U8_NEXT(text.data(), at, length, character);
            if (character < 0 || isControl(character) || limit.isExceededBy(character)) return false;
        }
        return true;
    }
};

class Shaper {
public:
    Shaper(std::string_view paragraph, std::span<const LetterStyle> styles, double scale, double tabStop)
        : clean_(paragraph), styles_(styles), tabStop_(tabStop) {
        result_.length = std::uint32_t(paragraph.size());
        result_.faceScale = scale;
        result_.unit = 1 / (scale * PANGO_SCALE);
    }

    ShapedText shape(bool isRightToLeft) {
        result_.isRightToLeft = isRightToLeft;
        const char* text = clean_.text.data();
        int length = int(clean_.text.size());
        if (length == 0) return std::move(result_);
        // Pango fills one entry for each character and one more for the end. The analysis covers
        // the whole paragraph rather than an item, so breaks at the borders of items are found
        // too.
        attributes_.resize(g_utf8_strlen(text, length) + 1);
        pango_get_log_attrs(text, length, -1, pango_language_get_default(), attributes_.data(),
                            int(attributes_.size()));
        result_.letters.reserve(attributes_.size());
        result_.glyphs.reserve(attributes_.size());

        PangoAttrList* fonts = pangoFonts();
        GList* items = pango_itemize_with_base_dir(context(), isRightToLeft ? PANGO_DIRECTION_RTL : PANGO_DIRECTION_LTR,
                                                   text, 0, length, fonts, nullptr);
        PangoGlyphString* glyphs = pango_glyph_string_new();
        for (GList* entry = items; entry; entry = entry->next) {
            auto* item = static_cast<PangoItem*>(entry->data);
            if (!item->analysis.font) fatal("This system has no font; install one, such as fonts-inter");
            pango_shape_full(text + item->offset, item->length, text, length, &item->analysis, glyphs);
            add(*item, *glyphs);
            pango_item_free(item);
        }
        pango_glyph_string_free(glyphs);
        g_list_free(items);
        pango_attr_list_unref(fonts);
        return std::move(result_);
    }

private:
    // Contains only fonts, not other attributes: letters of the same font are shaped together and keep their kerning.
    PangoAttrList* pangoFonts() const {
        PangoAttrList* list = pango_attr_list_new();
        std::uint32_t start = 0, length = std::uint32_t(clean_.text.size());
        for (const LetterStyle& style : styles_) {
            if (start == length) break;
            PangoAttribute* font = pangoFont(style.font, result_.faceScale);
            font->start_index = start;
            font->end_index = start = std::min(cleanByte(style.end), length);
            // Takes ownership of the attribute and joins it with an identical neighbour, so two
            // styles that differ only in kerning don't split the text.
            pango_attr_list_change(list, font);
        }
        return list;
    }

    // Converts a byte position in the original text to one in clean_.text. Rounds up to the start of a character.
    std::uint32_t cleanByte(std::uint32_t origin) const {
        // Finds the first cleaned byte that comes from `origin` or later. With the origins 0, 1,
        // 1, 1, 2, position 2 gives byte 4. If the character at `origin` was dropped, the next
        // remaining one is found.
        if (!clean_.origins.empty())
            return std::uint32_t(std::ranges::lower_bound(clean_.origins, origin) - clean_.origins.begin());
        while (origin < clean_.text.size() && U8_IS_TRAIL(clean_.text[origin])) ++origin;
        return origin;
    }

    // Adds the item's clusters. A cluster is what the font draws as a unit: a ligature, or a letter with its accents.
    void add(const PangoItem& item, const PangoGlyphString& string) {
        bool isRightToLeft = item.analysis.level & 1;
        int count = string.num_glyphs;
        startsItem_ = true;
        for (int done = 0; done < count;) {
            // Pango stores the glyphs from left to right. Right-to-left items are read from the
            // back, so that the clusters still come in the order of the text, as addLetters()
            // requires.
            int from = isRightToLeft ? count - 1 - done : done;
            int start = string.log_clusters[from], end = item.length, size = 1;
            // Glyphs with the same start belong to one cluster, which ends where the next begins.
            // For right to left and the starts 2, 0, 0, the first round takes the last two glyphs:
            // from is 2, size becomes 2, first is 1, and the cluster ends at byte 2.
            for (; done + size < count; size++) {
                int next = string.log_clusters[isRightToLeft ? from - size : from + size];
                if (next == start) continue;
                end = next;
                break;
            }
            int first = isRightToLeft ? from - size + 1 : from;
            addCluster(item, {string.glyphs + first, size_t(size)}, item.offset + start, item.offset + end);
            done += size;
        }
    }

    // Adds one letter for each position in the cluster at which a caret can be placed, but at least one.
    std::span<ShapedText::Letter> addLetters(int start, int end) {
        size_t first = result_.letters.size();
        const char* text = clean_.text.data();
        for (const char* at = text + start; at < text + end; at = g_utf8_next_char(at), character_++) {
            const PangoLogAttr& attribute = attributes_[character_];
            bool isFirst = at == text + start;
            if (!isFirst && !attribute.is_cursor_position) continue;
            ShapedText::Letter letter{};
            letter.start = clean_.origin(std::uint32_t(at - text));
            letter.isSpace = attribute.is_white;
            // Only the first letter of a cluster can follow a break, since a ligature such as
            // "ffi" is drawn as one. No break is offered before the paragraph's first letter.
            letter.canBreakBefore = isFirst && attribute.is_line_break && start > 0;
            letter.needsHyphen = letter.canBreakBefore && attribute.break_inserts_hyphen;
            letter.canCutBefore = isFirst && attribute.is_cursor_position;
            letter.startsCharacter = attribute.is_cursor_position;
            result_.letters.push_back(letter);
        }
        return {result_.letters.begin() + first, result_.letters.end()};
    }

    void addCluster(const PangoItem& item, std::span<const PangoGlyphInfo> glyphs, int start, int end) {
        std::span<ShapedText::Letter> letters = addLetters(start, end);
        // A cluster takes the style of its first letter, even if another style begins within it.
        // U+FFFC counts as a picture only if that style has an attachment width.
        const LetterStyle& style = styleAt(letters.front().start);
        bool isPicture = style.attachmentWidth >= 0 && clean_.text.substr(start).starts_with("\uFFFC");
        startPiece(item, result_.letters.size() - letters.size(), style, isPicture);

        // The leftmost letter gets all glyphs of the cluster.
        ShapedText::Letter& holder = item.analysis.level & 1 ? letters.back() : letters.front();
        holder.firstGlyph = std::uint32_t(result_.glyphs.size());
        std::int64_t width = 0;
        if (isPicture) {
            width = units(style.attachmentWidth);
        } else if (clean_.text[start] == '\t') {
            width = tabWidth(style.font);
        } else {
            width = addGlyphs(item.analysis.font, glyphs, !letters.front().isSpace);
            // A cluster that starts within a character, such as an accent from another font, gets
            // no kerning of its own.
            if (letters.front().startsCharacter) width += units(style.kerning) * std::int64_t(letters.size());
        }
        holder.glyphCount = std::uint16_t(std::min<size_t>(result_.glyphs.size() - holder.firstGlyph, 0xFFFF));
        // Divides the width so that the sum stays exact: 10 units for 3 letters become 3 for the
        // last, 7 / 2 = 3 for the middle and the remaining 4 for the first.
        for (size_t i = letters.size(); i > 0; i--) {
            letters[i - 1].width = std::int32_t(width / std::int64_t(i));
            width -= letters[i - 1].width;
            lineWidth_ += letters[i - 1].width;
        }
    }

    std::int64_t addGlyphs(PangoFont* font, std::span<const PangoGlyphInfo> glyphs, bool isVisible) {
        std::int64_t width = 0;
        for (const PangoGlyphInfo& glyph : glyphs) {
            bool isMissing = glyph.glyph & PANGO_GLYPH_UNKNOWN_FLAG;
            PangoGlyph shown = isMissing ? missingGlyph(font) : glyph.glyph;
            if (isVisible && shown != PANGO_GLYPH_EMPTY) {
                result_.glyphs.push_back(
                    {shown, std::int32_t(width + glyph.geometry.x_offset), glyph.geometry.y_offset});
            }
            width += isMissing ? glyphWidth(font, shown) : glyph.geometry.width;
        }
        return width;
    }

    // The glyph for a character that no font contains: an empty box.
    static PangoGlyph missingGlyph(PangoFont* font) {
        hb_codepoint_t box = 0;
        return hb_font_get_nominal_glyph(pango_font_get_hb_font(font), 0x25A1, &box) ? box : 0;
    }

    static int glyphWidth(PangoFont* font, PangoGlyph glyph) {
        PangoRectangle logical;
        pango_font_get_glyph_extents(font, glyph, nullptr, &logical);
        return logical.width;
    }

    // The distance to the tab stop. If the line is already longer, a tab is as wide as the font size.
    std::int64_t tabWidth(const Font& font) const {
        // With a stop at 40 points, scale 1 and 10 points of text before it, the first tab is
        // 40960 - 10240 = 30720 units wide. A tab right after it starts at the stop and gets the
        // font size.
        std::int64_t stop = units(tabStop_);
        return lineWidth_ < stop ? stop - lineWidth_ : units(font.pointSize);
    }

    std::int64_t units(double points) const {
        double units = points / result_.unit;
        // The limit of 1e9 fits into the 32 bits of a letter's width; NaN and infinity become 0.
        return std::isfinite(units) ? std::llround(std::clamp(units, -1e9, 1e9)) : 0;
    }

    // Bytes must be passed in ascending order, as earlier styles are not visited again. Bytes
    // beyond the last end keep the last style.
    const LetterStyle& styleAt(std::uint32_t byte) {
        while (style_ + 1 < styles_.size() && byte >= styles_[style_].end) style_++;
        return styles_[style_];
    }

    void startPiece(const PangoItem& item, size_t firstLetter, const LetterStyle& style, bool isPicture) {
        // startsItem_ is tested first because there is no piece yet at the first cluster. An item
        // starts a new piece even in the same style, as its font or direction may differ.
        if (!startsItem_ && result_.pieces.back().style == style_ && result_.pieces.back().isAttachment == isPicture)
            return;
        startsItem_ = false;
        ShapedText::Piece piece{};
        piece.firstLetter = std::uint32_t(firstLetter);
        piece.style = std::uint32_t(style_);
        piece.level = item.analysis.level;
        piece.isAttachment = isPicture;
        piece.pointSize = style.font.pointSize;
        if (!isPicture) piece.face = faceOf(item.analysis.font);
        result_.pieces.push_back(std::move(piece));
    }

    CleanText clean_;
    std::span<const LetterStyle> styles_;
    double tabStop_;
    ShapedText result_;
    std::vector<PangoLogAttr> attributes_;  // for each character, and one for the text's end
    bool startsItem_ = false;
    size_t character_ = 0;
    size_t style_ = 0;
    std::int64_t lineWidth_ = 0;
};

}  // namespace

std::shared_ptr<const ShapedText> ShapedText::of(std::string_view paragraph, std::span<const LetterStyle> styles,
                                                 bool isRightToLeft, double tabStop) {
    refuseTextOnWorkers();
    static RecentCache<std::shared_ptr<const ShapedText>> shaped(cacheSize);
    static std::string key;
    double scale = usableScale(0);
    // Without a tab the stop has no effect, so 0 lets equal texts share one entry in the cache.
    if (paragraph.find('\t') == std::string_view::npos) tabStop = 0;

    key = paragraph;
    for (const LetterStyle& style : styles) {
        // Fields are added one by one, since the padding bytes of a whole struct could differ
        // between equal styles. A field that affects shaping must be listed here, or a text with
        // another value would get the wrong result.
        addToKey(key, style.end, style.font.pointSize, style.font.weight, style.font.italic, style.kerning,
                 style.attachmentWidth);
    }
    // The count of styles sits at a fixed distance from the end of the key, and each style takes a
    // fixed number of bytes. So a paragraph whose last bytes look like a style can't be confused
    // with a styled one.
    addToKey(key, styles.size(), isRightToLeft, tabStop, scale);
    if (auto* found = shaped.find(key)) return *found;

    auto text = std::make_shared<ShapedText>(Shaper(paragraph, styles, scale, tabStop).shape(isRightToLeft));
    size_t bytes = text->letters.size() * sizeof(Letter) + text->glyphs.size() * sizeof(Glyph) +
                   text->pieces.size() * sizeof(Piece) + sizeof(ShapedText);
    return shaped.insert(key, std::move(text), bytes);
}

size_t ShapedText::pieceAt(size_t letter) const {
    // Finds the first piece that starts after the letter and steps back by one: with pieces at 0,
    // 5 and 9, letter 5 is in piece 1. The first piece starts at 0; an empty text has no pieces
    // and must not be asked.
    auto next = std::ranges::upper_bound(pieces, letter, {}, &Piece::firstLetter);
    return size_t(next - pieces.begin()) - 1;
}

void refuseTextOnWorkers() {
    if (!MainQueue::isCurrent())
        fatal("Text can only be measured and drawn on the main thread; on a worker, do it inside MainQueue::call");
}

LayoutDirection writingDirection(std::string_view text) {
    for (std::int32_t at = 0, length = std::int32_t(text.size()); at < length;) {
        UChar32 character;
        U8_NEXT(text.data(), at, length, character);
        if (character < 0) continue;
        // Digits, spaces and punctuation have no strong direction and are passed over, so "12.
        // abc" is left to right.
        UCharDirection direction = u_charDirection(character);
        if (direction == U_LEFT_TO_RIGHT) return LayoutDirection::leftToRight;
        if (direction == U_RIGHT_TO_LEFT || direction == U_RIGHT_TO_LEFT_ARABIC) return LayoutDirection::rightToLeft;
    }
    return LayoutDirection::unspecified;
}

}  // namespace ui
