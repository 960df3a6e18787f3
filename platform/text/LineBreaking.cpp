/*
 * Divides a text into paragraphs and lines within a width and a number of lines, and computes the
 * positions and the total size. For each paragraph, Breaker reads the letter styles, shapes the
 * letters and fills lines one after the other; each is placed below the previous one, and
 * shortened if it is the last allowed one or can't wrap. Letter widths are summed and compared as
 * integers in the shaped text's unit, while positions and sizes are doubles. A Breaker serves a
 * single call, since its result is moved out.
 */
#include "platform/text/LineBreaking.h"

#include <algorithm>

namespace ui {
namespace {

constexpr std::string_view ellipsis = "…", hyphen = "-";
constexpr double tolerance = 0.001;  // for rounding errors: a text fits into the width that was measured for it

// The length in bytes of the line break at this position, or 0 if the position has no line break.
size_t lineEndLength(std::string_view text, size_t at) {
    std::string_view rest = text.substr(at);
    // Comes first, so that the pair counts as one line break and doesn't add an empty paragraph.
    // The position must be inside the text, since the first byte is read below.
    if (rest.starts_with("\r\n")) return 2;
    if (rest.starts_with("\u2028") || rest.starts_with("\u2029")) return 3;
    return rest[0] >= '\n' && rest[0] <= '\r' ? 1 : 0;
}

bool hasLetters(std::string_view text) { return text.find_first_not_of(" \t\r\n\v\f") != std::string_view::npos; }

class Breaker {
public:
    Breaker(const StyledText& text, const LineLimits& limits) : text_(text), limits_(limits) {}

    BrokenText breakAll() {
        std::string_view text = text_.text;
        for (size_t at = 0; at < text.size();) {
            size_t end = at, lineEnd = 0;
            while (end < text.size() && (lineEnd = lineEndLength(text, end)) == 0) end++;
            // The range may be empty: "a\n\nb" has three paragraphs, the second without letters.
            // "a\n" has just one, as nothing follows the line break.
            addParagraph({at, end - at});
            at = end + lineEnd;
            if (isFull()) {
                // Remaining spaces and line breaks don't make the text count as truncated.
                if (hasLetters(text.substr(at))) truncateLastLine();
                break;
            }
        }
        // Without a limit, the widest line determines the width for alignment.
        result_.width = limits_.isUnwrapped() ? result_.size.width : limits_.width;
        return std::move(result_);
    }

private:
    bool isFull() const { return limits_.maximumLines > 0 && result_.lines.size() >= size_t(limits_.maximumLines); }

    void addParagraph(TextRange range) {
        BrokenText::Paragraph paragraph;
        paragraph.start = std::uint32_t(range.start);
        readStyles(range, paragraph);
        // If this is false, the whole paragraph becomes one line, which addLines() cuts if it is
        // too wide.
        bool wraps =
            paragraph.style.lineBreak == LineBreak::wordWrap && limits_.maximumLines != 1 && !limits_.isUnwrapped();
        std::string_view letters = text_.text.substr(range.start, range.length);
        paragraph.shaped = shapeVisiblePart(letters, paragraph.style, wraps);
        if (!paragraph.shaped) paragraph.shaped = shape(letters, letters, paragraph.style);
        // Must precede addLines(), which takes the index of the last paragraph. The reference
        // stays valid, as no paragraph is added meanwhile.
        result_.paragraphs.push_back(std::move(paragraph));
        addLines(result_.paragraphs.back(), wraps);
    }

    std::shared_ptr<const ShapedText> shape(std::string_view letters, std::string_view paragraph,
                                            const ParagraphStyle& style) const {
        // The direction comes from the whole paragraph, even if `letters` is just its beginning.
        bool isRightToLeft = writingDirection(paragraph) == LayoutDirection::rightToLeft;
        return ShapedText::of(letters, styles_, isRightToLeft, style.indent - style.firstLineIndent);
    }

    // Shapes only the part of a long paragraph that fits into the allowed lines, since paragraphs may have megabytes.
    // Returns null if the whole paragraph must be shaped.
    std::shared_ptr<const ShapedText> shapeVisiblePart(std::string_view paragraph, const ParagraphStyle& style,
                                                       bool wraps) const {
        constexpr double widestLine = 10'000;  // for unwrapped lines: no screen is wider
        if (wraps && limits_.maximumLines <= 0) return {};
        // At least 1, since breakAll() stops as soon as the lines are used up.
        size_t lines = wraps ? size_t(limits_.maximumLines) - result_.lines.size() : 1;
        double width = wraps ? limits_.width : widestLine;
        auto pointSize = [](const LetterStyle& style) { return style.font.pointSize; };
        double narrowLetter = pointSize(std::ranges::min(styles_, {}, pointSize)) / 4;
        // Assumes letters no narrower than a quarter of the smallest font size, with a reserve of
        // 20 per line. Three lines of width 320 at size 16 give 3 * (320 / 4 + 20) = 300 bytes,
        // and a maximum of 4800.
        double sufficient = double(lines) * (width / narrowLetter + 20);
        double maximum = 16 * sufficient;  // a text of this length that doesn't fill the lines is mostly invisible
        for (double length : {sufficient, maximum}) {
            // Nothing is saved if the paragraph isn't longer. A font size of 0 makes the length
            // infinite and ends here as well.
            if (!(length < double(paragraph.size()))) return {};
            // This may cut a character in two, but only beyond the visible lines.
            auto part = shape(paragraph.substr(0, size_t(length)), paragraph, style);
            if (length == maximum || fills(lines, *part, style)) return part;
        }
        return {};
    }

    // Tries the line breaks of addLines() without storing lines. Letters must be left over, so
    // that the cut end is out of sight and addLines() notices that the text continues.
    bool fills(size_t lines, const ShapedText& text, const ParagraphStyle& style) const {
        std::uint32_t next = 0;
        for (size_t i = 0; i < lines && next < text.letters.size(); i++)
            next = endOfLine(text, next, roomAfter(i == 0 ? style.firstLineIndent : style.indent, text.unit));
        return next < text.letters.size();
    }

    void addLines(const BrokenText::Paragraph& paragraph, bool wraps) {
        const ShapedText& text = *paragraph.shaped;
        std::uint32_t count = std::uint32_t(text.letters.size());
        std::uint32_t next = 0;
        // Runs at least once, so that an empty paragraph has a line too.
        do {
            BrokenText::Line line;
            line.paragraph = std::uint32_t(result_.paragraphs.size() - 1);
            line.first = next;
            line.indent = next == 0 ? paragraph.style.firstLineIndent : paragraph.style.indent;
            line.room = roomAfter(line.indent, text.unit);
            next = wraps ? endOfLine(text, next, line.room) : count;
            fill(line, text, next);
            hyphenate(line, text);
            // Comes after fill() and hyphenate(), whose width and mark it reads, and before cut().
            // With one allowed line, the size thus has the width that the line needs uncut.
            place(line, paragraph);

            // The current line isn't in the list yet, hence the + 1. This is never true for a
            // maximum of 0.
            bool isLast = result_.lines.size() + 1 == size_t(limits_.maximumLines);
            // A wrapped line is cut if it is the last one and letters remain, an unwrapped one if
            // it exceeds its room.
            if (wraps ? isLast && next < count : line.width > line.room) {
                result_.isTruncated = true;
                bool endsAsText = paragraph.style.lineBreak == LineBreak::wordWrap;
                cut(line, paragraph, endsAsText ? limits_.lastLine : paragraph.style.lineBreak);
            }
            result_.lines.push_back(std::move(line));
        } while (next < count && !isFull());
    }

    // Sets styles_ to those of the paragraph's letters, and the paragraph's own style to that of its first letter.
    void readStyles(TextRange range, BrokenText::Paragraph& paragraph) {
        styles_.clear();
        if (text_.attributed) {
            const auto& runs = text_.attributed->runs();
            // Finds the first run that ends after the paragraph's start. For an empty paragraph,
            // the start is the index of its line break, which still belongs to a run.
            auto run = std::ranges::upper_bound(runs, range.start, {}, [](auto& run) { return run.range.end(); });
            paragraph.firstRun = std::uint32_t(run - runs.begin());
            paragraph.style = run->attributes.paragraph.value_or(ParagraphStyle{});
            // An empty paragraph overlaps no run that begins at its start, so the second condition
            // takes one style anyway; later code needs at least one. Each run gives one style,
            // even if fonts repeat, because markStyle counts runs from firstRun.
            for (; run != runs.end() && (run->range.start < range.end() || styles_.empty()); run++) {
                const TextAttributes& attributes = run->attributes;
                // Ends are relative to the paragraph: for the paragraph from 10 to 15, a run from
                // 5 to 20 ends at 5.
                LetterStyle style{std::uint32_t(std::min(run->range.end(), range.end()) - range.start),
                                  attributes.font.value_or(text_.font), attributes.kerning.value_or(0)};
                if (attributes.attachment) style.attachmentWidth = std::max(attributes.attachment->bounds.width, 0.0);
                styles_.push_back(style);
            }
        } else {
            paragraph.style.lineBreak = text_.lineBreak;
            styles_.push_back({std::uint32_t(range.length), text_.font});
        }
        paragraph.pointSize = styles_.front().font.pointSize;
    }

    std::int64_t roomAfter(double indent, double unit) const {
        if (limits_.isUnwrapped()) return std::numeric_limits<std::int64_t>::max();
        // An indent beyond the width leaves a room of 0. The cast rounds down, so without the
        // tolerance a width of 79.9999999 at a unit of 0.5 would give 159 instead of 160.
        return std::int64_t(std::max(limits_.width - indent + tolerance, 0.0) / unit);
    }

    // Returns the first letter of the next line. A line has at least one letter; trailing spaces may exceed `room`.
    std::uint32_t endOfLine(const ShapedText& text, std::uint32_t first, std::int64_t room) const {
        std::uint32_t count = std::uint32_t(text.letters.size());
        // 0 means that no position was found. Real positions are greater, since they need a
        // visible letter before them.
        std::uint32_t breakAt = 0, cutAt = 0;
        std::int64_t width = 0;
        bool hasLetter = false;
        for (std::uint32_t i = first; i < count; i++) {
            const ShapedText::Letter& letter = text.letters[i];
            bool canBreak = hasLetter && letter.canBreakBefore;
            // A break at a soft hyphen counts only if the hyphen itself still fits.
            if (canBreak && letter.needsHyphen) canBreak = width + widthOf(*shapedMark(hyphen, text, i - 1)) <= room;
            if (canBreak) breakAt = i;
            if (hasLetter && letter.canCutBefore) cutAt = i;
            width += letter.width;
            if (letter.isSpace) continue;
            // If letters and spaces have width 2 and the room is 10, "aaa bbb" reaches 12 at the
            // second b and breaks before the first, at 4. A word without such a break is cut at
            // the last possible letter; if there is none either, the line grows beyond its room
            // until one appears.
            if (width > room && breakAt) return breakAt;
            if (width > room && cutAt) return cutAt;
            hasLetter = true;
        }
        return count;
    }

    static void fill(BrokenText::Line& line, const ShapedText& text, std::uint32_t next) {
        // trimSpaces() then moves only the end back: for "aaa " the end is 3 and next is 4, so the
        // following line doesn't start with the space.
        line.end = line.next = next;
        line.width = 0;
        for (std::uint32_t i = line.first; i < next; i++) line.width += text.letters[i].width;
        trimSpaces(line, text);
    }

    static void trimSpaces(BrokenText::Line& line, const ShapedText& text) {
        while (line.end > line.first && text.letters[line.end - 1].isSpace)
            line.width -= text.letters[--line.end].width;
    }

    // Positions the line below the previous one, and extends the text's size.
    void place(BrokenText::Line& line, const BrokenText::Paragraph& paragraph) {
        double pointSize = largestFont(line, *paragraph.shaped);
        // A line without letters, or with attachments alone, takes the paragraph's size. Only the
        // metrics matter here, and they depend on the size.
        Font font = Font::system(pointSize > 0 ? pointSize : paragraph.pointSize);
        const ParagraphStyle& style = paragraph.style;
        line.height = style.lineHeight(font.lineHeight());

        // A new section starts where the height changes or spacing lies between the lines. Within
        // a section, tops are multiples of the height instead of running sums.
        if (result_.lines.empty() || result_.lines.back().height != line.height || spacing_ != 0) {
            sectionTop_ = result_.size.height + spacing_;
            sectionLines_ = 0;
        }
        line.top = sectionTop_ + sectionLines_ * line.height;
        // The descender is negative. At size 16 it is -4, so a line of height 20 has its baseline
        // at 16 and one of height 24 at 20: extra height goes above the letters.
        line.baseline = line.top + line.height + font.descender();
        result_.size.height = sectionTop_ + ++sectionLines_ * line.height;
        // Added when another line follows, so the size doesn't include spacing after the last
        // line.
        spacing_ = style.lineSpacing;

        std::int64_t letters = line.width + (line.mark ? widthOf(*line.mark) : 0);
        double width = line.indent + double(letters) * paragraph.shaped->unit;
        // Keeps an overlong word or mark from widening a text of several lines beyond the limit.
        if (!limits_.isUnwrapped() && limits_.maximumLines != 1) width = std::min(width, limits_.width);
        result_.size.width = std::max(result_.size.width, width);
    }

    static double largestFont(const BrokenText::Line& line, const ShapedText& text) {
        double largest = 0;
        // An empty line has no letter whose piece could be looked up.
        if (line.first == line.next) return largest;
        for (size_t i = text.pieceAt(line.first); i < text.pieces.size(); i++) {
            const ShapedText::Piece& piece = text.pieces[i];
            if (piece.firstLetter >= line.next) break;
            if (!piece.isAttachment) largest = std::max(largest, piece.pointSize);
        }
        return largest;
    }

    // Shortens a line that has too little space for the rest of its paragraph.
    void cut(BrokenText::Line& line, const BrokenText::Paragraph& paragraph, LineBreak how) {
        const ShapedText& text = *paragraph.shaped;
        // Where word wrapping would end the line. The line has at least one letter here, so
        // wrapped - 1 is a valid index.
        std::uint32_t wrapped = endOfLine(text, line.first, line.room);
        if (how == LineBreak::wordWrap) {
            fill(line, text, wrapped);
            return hyphenate(line, text);
        }
        // Drops a hyphen that belonged to the previous end of the line.
        line.mark = nullptr;
        line.isHyphenated = false;
        if (how == LineBreak::clip) {  // the letter at the edge is partly visible
            line.isClipped = true;
            return fill(line, text, nextCut(text, endWithin(text, line.first, line.room)));
        }
        // Needed before filling, since the ellipsis takes its width from the room. It has the
        // style of the last letter that wrapping would keep.
        addMark(line, ellipsis, text, wrapped - 1);
        std::int64_t room = line.room - widthOf(*line.mark);
        fill(line, text, endWithin(text, line.first, room));
        // Not even the ellipsis fits.
        if (room < 0) line.mark = nullptr;
    }

    // Returns the end of the letters that fit into `room`, even if this is in the middle of a word.
    static std::uint32_t endWithin(const ShapedText& text, std::uint32_t first, std::int64_t room) {
        std::uint32_t count = std::uint32_t(text.letters.size());
        for (std::uint32_t end = first; end < count;) {
            std::uint32_t next = nextCut(text, end);
            for (std::uint32_t i = end; i < next; i++) room -= text.letters[i].width;
            if (room < 0) return end;
            end = next;
        }
        return count;
    }

    static std::uint32_t nextCut(const ShapedText& text, std::uint32_t letter) {
        std::uint32_t count = std::uint32_t(text.letters.size());
        // Advances by at least one letter unless it is at the end already, so loops over cuts
        // finish.
        if (letter < count) letter++;
        while (letter < count && !text.letters[letter].canCutBefore) letter++;
        return letter;
    }

    // Called if further paragraphs don't fit. With truncateTail and several lines, appends an ellipsis if it has space.
    void truncateLastLine() {
        // If the line was truncated before, cut() has already given it its ending.
        bool wasTruncated = std::exchange(result_.isTruncated, true);
        BrokenText::Line& line = result_.lines.back();
        if (wasTruncated || limits_.maximumLines == 1 || limits_.lastLine != LineBreak::truncateTail) return;
        // A blank line gets no ellipsis; it also has no last letter to take the style from.
        if (line.first == line.end) return;
        addMark(line, ellipsis, *result_.paragraphs.back().shaped, line.end - 1);
        if (line.width + widthOf(*line.mark) > line.room) line.mark = nullptr;
    }

    // Appends a hyphen if the line ends at a soft hyphen.
    void hyphenate(BrokenText::Line& line, const ShapedText& text) const {
        // The flag is on the letter after the break. At the end of the paragraph there is no such
        // letter, and no hyphen.
        line.isHyphenated = line.next < text.letters.size() && text.letters[line.next].needsHyphen;
        if (line.isHyphenated) addMark(line, hyphen, text, line.next - 1);
    }

    // Appends an ellipsis or a hyphen in the style of the given letter.
    void addMark(BrokenText::Line& line, std::string_view mark, const ShapedText& text, std::uint32_t letter) const {
        line.mark = shapedMark(mark, text, letter);
        line.markStyle = text.pieces[text.pieceAt(letter)].style;
    }

    std::shared_ptr<const ShapedText> shapedMark(std::string_view mark, const ShapedText& text,
                                                 std::uint32_t letter) const {
        // styles_ belongs to the paragraph read last, so `text` must be from that paragraph.
        const Font& font = styles_[text.pieces[text.pieceAt(letter)].style].font;
        LetterStyle style{std::uint32_t(mark.size()), font};
        return ShapedText::of(mark, {&style, 1}, text.isRightToLeft, 0);
    }

    static std::int64_t widthOf(const ShapedText& text) {
        std::int64_t width = 0;
        for (const ShapedText::Letter& letter : text.letters) width += letter.width;
        return width;
    }

    // Both refer to the caller's objects, which must outlive the Breaker; breakLines() uses it
    // within one expression.
    const StyledText& text_;
    const LineLimits& limits_;
    BrokenText result_;
    std::vector<LetterStyle> styles_;  // of the current paragraph
    double sectionTop_ = 0;            // top of consecutive lines of equal height; avoids adding up rounding errors
    int sectionLines_ = 0;
    double spacing_ = 0;  // between the previous line and the next
};

}  // namespace

BrokenText breakLines(const StyledText& text, const LineLimits& limits) { return Breaker(text, limits).breakAll(); }

}  // namespace ui
