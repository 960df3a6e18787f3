#include "platform/text/TextLayout.h"

#include <algorithm>
#include <cmath>

#include "platform/text/LineBreaking.h"

namespace ui {

// Glyphs of a line that have the same face, color and baseline.
struct TextLayout::Run {
    std::shared_ptr<const FontFace> face;
    float left, baseline;
    std::uint32_t firstGlyph, glyphCount;
    std::uint32_t color;  // 0: the color passed to draw(), else Extras::colors[color - 1]
};

struct TextLayout::Extras {
    struct Picture {
        Ref<Image> image;
        Rect frame;
        std::uint32_t color;
    };
    struct Letter {
        std::uint32_t start, end;  // in bytes of the text
        std::uint32_t line;
        float from, to;  // x of its leading and its trailing edge
        bool startsCharacter;
    };

    std::vector<Color> colors;
    std::vector<Picture> pictures;
    std::vector<Letter> letters;  // in the order of the text
    double clipWidth = -1;        // 0 or more: text beyond this width is hidden
};

// Fills a TextLayout with the glyphs of a BrokenText and their positions.
class Typesetter {
public:
    Typesetter(TextLayout& layout, const StyledText& text, const BrokenText& broken, const TextLayoutOptions& options)
        : layout_(layout), text_(text), broken_(broken), options_(options) {}

    void set() {
        layout_.lines_.reserve(broken_.lines.size());
        for (const BrokenText::Line& line : broken_.lines) setLine(line);
        layout_.glyphs_.shrink_to_fit();
        layout_.runs_.shrink_to_fit();
        if (options_.storesLetters) sortLetters();
    }

private:
    using Letter = ShapedText::Letter;

    // Consecutive letters of a line that have the same style and direction, or its ellipsis or hyphen.
    struct Segment {
        const ShapedText* text;
        const ShapedText::Piece* piece;
        std::uint32_t first, end;
        std::uint32_t style;
        int level;
    };
    struct PlacedGlyph {
        std::uint32_t run;
        GlyphRun::Glyph glyph;
    };

    void setLine(const BrokenText::Line& line) {
        paragraph_ = &broken_.paragraphs[line.paragraph];
        const ShapedText& text = *paragraph_->shaped;
        unit_ = text.unit;
        layout_.faceScale_ = float(text.faceScale);

        segments_.clear();
        addSegments(text, line.first, line.end);
        if (line.mark) {
            addSegments(*line.mark, 0, std::uint32_t(line.mark->letters.size()));
            segments_.back().style = line.markStyle;
        }
        orderSegments();
        double width = 0;
        for (const Segment& segment : segments_) width += double(widthOf(segment)) * unit_;

        spaceGrowth_ = 0;
        double left = leftEdge(line, width);
        layout_.lines_.push_back({paragraph_->start + byteAt(line.first), paragraph_->start + byteAt(line.next),
                                  float(left), float(width), float(line.top), float(line.height),
                                  float(line.baseline)});
        firstRun_ = layout_.runs_.size();
        placedGlyphs_.clear();
        pen_ = 0;
        for (const Segment& segment : segments_) setSegment(segment);
        addGlyphs();
        if (line.isClipped) extras().clipWidth = broken_.width;
        if (options_.storesLetters) addSpacesAtEnd(line, width);
    }

    void addSegments(const ShapedText& text, std::uint32_t first, std::uint32_t end) {
        if (first == end) return;
        for (size_t i = text.pieceAt(first); i < text.pieces.size() && text.pieces[i].firstLetter < end; i++) {
            const ShapedText::Piece& piece = text.pieces[i];
            std::uint32_t pieceEnd =
                i + 1 < text.pieces.size() ? text.pieces[i + 1].firstLetter : std::uint32_t(text.letters.size());
            segments_.push_back(
                {&text, &piece, std::max(first, piece.firstLetter), std::min(end, pieceEnd), piece.style, piece.level});
        }
    }

    // Sorts the segments from left to right: for each nesting level of text directions, from the deepest one, this
    // reverses the sequences of segments that have at least this level.
    void orderSegments() {
        int highest = 0;
        for (const Segment& segment : segments_) highest = std::max(highest, segment.level);
        for (int level = highest; level > 0; level--) {
            auto isNested = [level](const Segment& segment) { return segment.level >= level; };
            for (auto from = segments_.begin(); from != segments_.end();) {
                from = std::find_if(from, segments_.end(), isNested);
                auto to = std::find_if_not(from, segments_.end(), isNested);
                std::reverse(from, to);
                from = to;
            }
        }
    }

    static std::int64_t widthOf(const Segment& segment) {
        std::int64_t width = 0;
        for (std::uint32_t i = segment.first; i < segment.end; i++) width += segment.text->letters[i].width;
        return width;
    }

    double leftEdge(const BrokenText::Line& line, double& width) {
        bool isRightToLeft = paragraph_->shaped->isRightToLeft;
        double start = isRightToLeft ? 0 : line.indent;
        double spare = broken_.width - line.indent - width;
        TextAlignment alignment = paragraph_->style.alignment;
        if (alignment == TextAlignment::natural) alignment = options_.alignment;
        if (alignment == TextAlignment::justified) {
            bool isTextTruncated = line.isClipped || (line.mark && !line.isHyphenated);
            bool endsParagraph = isTextTruncated || line.next == paragraph_->shaped->letters.size();
            double growth = !endsParagraph && spare > 0 ? growSpaces(line, spare) : 0;
            width += growth;
            spare -= growth;
            alignment = TextAlignment::natural;
        }
        if (alignment == TextAlignment::natural) {
            bool leadsRight = options_.direction == LayoutDirection::unspecified
                                  ? isRightToLeft
                                  : options_.direction == LayoutDirection::rightToLeft;
            alignment = leadsRight ? TextAlignment::right : TextAlignment::left;
        }
        if (spare < 0) alignment = isRightToLeft ? TextAlignment::right : TextAlignment::left;
        if (alignment == TextAlignment::right) return start + spare;
        if (alignment == TextAlignment::center) return start + spare / 2;
        return start;
    }

    double growSpaces(const BrokenText::Line& line, double spare) {
        const auto& letters = paragraph_->shaped->letters;
        auto spaces = std::count_if(letters.begin() + line.first, letters.begin() + line.end,
                                    [](const Letter& letter) { return letter.isSpace; });
        if (spaces == 0) return 0;
        spaceGrowth_ = std::int64_t(spare / unit_) / spaces;
        return double(spaceGrowth_ * spaces) * unit_;
    }

    void setSegment(const Segment& segment) {
        const TextAttributes* attributes = attributesOf(segment.style);
        std::uint32_t color = attributes && attributes->color ? colorNumber(*attributes->color) : 0;
        double rise = attributes ? attributes->baselineOffset.value_or(0) : 0;
        bool isRightToLeft = segment.level & 1;
        for (std::uint32_t i = segment.first; i < segment.end; i++) {
            const Letter& letter = segment.text->letters[isRightToLeft ? segment.end - 1 - (i - segment.first) : i];
            if (segment.piece->isAttachment) addPicture(*attributes->attachment, color, rise);
            for (std::uint32_t g = letter.firstGlyph; g < letter.firstGlyph + letter.glyphCount; g++) {
                const ShapedText::Glyph& glyph = segment.text->glyphs[g];
                std::uint32_t run = runFor(segment.piece->face, color, glyph.y * unit_ - rise);
                placedGlyphs_.push_back({run, {glyph.index, float(double(pen_ + glyph.x) * unit_)}});
            }
            std::int64_t width = letter.width + (letter.isSpace ? spaceGrowth_ : 0);
            if (options_.storesLetters && segment.text == paragraph_->shaped.get()) {
                addLetter(letter, pen_, pen_ + width, isRightToLeft);
            }
            pen_ += width;
        }
    }

    const TextAttributes* attributesOf(std::uint32_t style) const {
        return text_.attributed ? &text_.attributed->runs()[paragraph_->firstRun + style].attributes : nullptr;
    }

    std::uint32_t colorNumber(Color color) {
        auto& colors = extras().colors;
        auto found = std::ranges::find(colors, color);
        if (found == colors.end()) found = colors.insert(found, color);
        return std::uint32_t(found - colors.begin()) + 1;
    }

    // In attachment.bounds, y is the distance from the baseline upwards.
    void addPicture(const TextAttachment& attachment, std::uint32_t color, double rise) {
        const TextLayout::Line& line = layout_.lines_.back();
        const Rect& bounds = attachment.bounds;
        Rect frame(line.left + double(pen_) * unit_ + bounds.x, line.baseline - rise - bounds.y - bounds.height,
                   bounds.width, bounds.height);
        if (attachment.image) extras().pictures.push_back({attachment.image, frame, color});
    }

    std::uint32_t runFor(const std::shared_ptr<const FontFace>& face, std::uint32_t color, double drop) {
        const TextLayout::Line& line = layout_.lines_.back();
        float baseline = float(line.baseline + drop);
        for (size_t i = layout_.runs_.size(); i > firstRun_; i--) {
            const TextLayout::Run& run = layout_.runs_[i - 1];
            if (run.face == face && run.color == color && run.baseline == baseline) return std::uint32_t(i - 1);
        }
        layout_.runs_.push_back({face, line.left, baseline, 0, 0, color});
        return std::uint32_t(layout_.runs_.size() - 1);
    }

    void addGlyphs() {
        if (layout_.runs_.size() > firstRun_ + 1) std::ranges::stable_sort(placedGlyphs_, {}, &PlacedGlyph::run);
        for (const PlacedGlyph& placed : placedGlyphs_) {
            TextLayout::Run& run = layout_.runs_[placed.run];
            if (run.glyphCount++ == 0) run.firstGlyph = std::uint32_t(layout_.glyphs_.size());
            layout_.glyphs_.push_back(placed.glyph);
        }
    }

    void addLetter(const Letter& letter, std::int64_t left, std::int64_t right, bool isRightToLeft) {
        const auto& letters = paragraph_->shaped->letters;
        std::uint32_t next = std::uint32_t(&letter - letters.data()) + 1;
        float lineLeft = layout_.lines_.back().left;
        float from = lineLeft + float(double(left) * unit_), to = lineLeft + float(double(right) * unit_);
        if (isRightToLeft) std::swap(from, to);
        extras().letters.push_back({paragraph_->start + letter.start, paragraph_->start + byteAt(next),
                                    std::uint32_t(layout_.lines_.size() - 1), from, to, letter.startsCharacter});
    }

    // Trailing spaces extend beyond the end of the line's text, if necessary beyond the layout's edge.
    void addSpacesAtEnd(const BrokenText::Line& line, double width) {
        if (line.mark) return;
        bool isRightToLeft = paragraph_->shaped->isRightToLeft;
        std::int64_t pen = isRightToLeft ? 0 : std::llround(width / unit_);
        for (std::uint32_t i = line.end; i < line.next; i++) {
            const Letter& letter = paragraph_->shaped->letters[i];
            if (isRightToLeft) pen -= letter.width;
            addLetter(letter, pen, pen + letter.width, isRightToLeft);
            if (!isRightToLeft) pen += letter.width;
        }
    }

    // Sorts the letters by their position in the text, and merges those that belong to one character.
    void sortLetters() {
        auto& letters = extras().letters;
        std::ranges::stable_sort(letters, {}, &TextLayout::Extras::Letter::start);
        size_t count = 0;
        for (const auto& letter : letters) {
            if (letter.startsCharacter || count == 0) {
                letters[count++] = letter;
            } else {
                letters[count - 1].end = letter.end;
                letters[count - 1].to = letter.to;
            }
        }
        letters.resize(count);
        letters.shrink_to_fit();
    }

    // Returns the letter's position in the paragraph.
    std::uint32_t byteAt(std::uint32_t letter) const {
        const ShapedText& text = *paragraph_->shaped;
        return letter < text.letters.size() ? text.letters[letter].start : text.length;
    }

    TextLayout::Extras& extras() {
        if (!layout_.extras_) layout_.extras_ = std::make_unique<TextLayout::Extras>();
        return *layout_.extras_;
    }

    TextLayout& layout_;
    const StyledText& text_;
    const BrokenText& broken_;
    const TextLayoutOptions& options_;

    // State of the current line.
    const BrokenText::Paragraph* paragraph_ = nullptr;
    std::vector<Segment> segments_;
    std::vector<PlacedGlyph> placedGlyphs_;
    size_t firstRun_ = 0;
    std::int64_t pen_ = 0;          // the end of the glyphs so far, relative to the line's left edge
    std::int64_t spaceGrowth_ = 0;  // the width added to each space of a justified line
    double unit_ = 0;
};

TextLayout::TextLayout(const StyledText& text, const TextLayoutOptions& options) {
    LineLimits limits{options.width, options.maximumLines, options.lastLine};
    BrokenText broken = breakLines(text, limits);
    auto fits = [&](const BrokenText::Line& line) { return line.baseline < options.height + 1; };
    auto lines = std::ranges::count_if(broken.lines, fits);
    if (lines < std::ssize(broken.lines)) {
        limits.maximumLines = std::max(int(lines), 1);
        broken = breakLines(text, limits);
    }
    size_ = broken.size;
    isTruncated_ = broken.isTruncated;
    Typesetter(*this, text, broken, options).set();
}

TextLayout::~TextLayout() = default;

std::unique_ptr<const TextLayout> TextLayout::make(std::string_view text, const Font& font,
                                                   const TextLayoutOptions& options) {
    return std::unique_ptr<const TextLayout>(new TextLayout({text, font}, options));
}

std::unique_ptr<const TextLayout> TextLayout::make(const AttributedString& text, const TextLayoutOptions& options,
                                                   const Font& base) {
    return std::unique_ptr<const TextLayout>(new TextLayout({text, base}, options));
}

void TextLayout::draw(Canvas& canvas, Point origin, Color color) const {
    refuseTextOnWorkers();
    bool isClipped = extras_ && extras_->clipWidth >= 0;
    if (isClipped) {
        canvas.save();
        canvas.clip(Rect(origin.x, origin.y - size_.height, extras_->clipWidth, 3 * size_.height));
    }
    auto colorOf = [&](std::uint32_t number) { return number == 0 ? color : extras_->colors[number - 1]; };
    for (const Run& run : runs_) {
        std::span glyphs(glyphs_.data() + run.firstGlyph, run.glyphCount);
        canvas.draw(GlyphRun{run.face, faceScale_, colorOf(run.color), glyphs},
                    {origin.x + run.left, origin.y + run.baseline});
    }
    if (extras_) {
        for (const Extras::Picture& picture : extras_->pictures) {
            canvas.setFillColor(colorOf(picture.color));
            canvas.draw(*picture.image, picture.frame.offset(origin.x, origin.y));
        }
    }
    if (isClipped) canvas.restore();
}

std::optional<size_t> TextLayout::letterAt(Point point) const {
    if (!extras_) return {};
    for (const Extras::Letter& letter : extras_->letters) {
        const Line& line = lines_[letter.line];
        auto [left, right] = std::minmax(letter.from, letter.to);
        if (Rect(left, line.top, right - left, line.height).contains(point)) return letter.start;
    }
    return {};
}

size_t TextLayout::caretAt(Point point) const {
    size_t nearest = 0;
    double distance = unlimited;
    auto consider = [&](size_t offset, double x, const Line& line) {
        double above = std::max({0.0, line.top - point.y, point.y - line.top - line.height});
        double away = 1e6 * above + std::abs(point.x - x);  // prefers the nearest line
        if (away >= distance) return;
        distance = away;
        nearest = offset;
    };
    if (!extras_) return nearest;
    for (const Extras::Letter& letter : extras_->letters) {
        consider(letter.start, letter.from, lines_[letter.line]);
        if (caretLine(letter.end) == letter.line) consider(letter.end, letter.to, lines_[letter.line]);
    }
    for (const Line& line : lines_) {
        if (line.start == line.end) consider(line.start, line.left, line);
    }
    return nearest;
}

// An offset between two lines belongs to the second one.
size_t TextLayout::caretLine(size_t offset) const {
    auto next = std::ranges::upper_bound(lines_, offset, {}, &Line::start);
    return next == lines_.begin() ? 0 : size_t(next - lines_.begin()) - 1;
}

double TextLayout::caretX(size_t offset) const {
    if (lines_.empty()) return 0;
    size_t line = caretLine(offset);
    if (!extras_) return lines_[line].left;
    const auto& letters = extras_->letters;
    auto next = std::ranges::lower_bound(letters, offset, {}, &Extras::Letter::start);
    if (next != letters.end() && next->line == line) return next->from;
    return next != letters.begin() && std::prev(next)->line == line ? std::prev(next)->to : lines_[line].left;
}

}  // namespace ui
