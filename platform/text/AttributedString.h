#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/base/Text.h"
#include "platform/graphics/Image.h"
#include "platform/text/Font.h"

namespace ui {

enum class TextAlignment { natural, left, center, right, justified };  // natural: the leading edge
enum class LineBreak { wordWrap, truncateTail, clip };                 // clip: cut at the edge, without an ellipsis

struct ParagraphStyle {
    TextAlignment alignment = TextAlignment::natural;
    LineBreak lineBreak = LineBreak::wordWrap;
    double lineSpacing = 0;        // added between lines, not after the last one
    double minimumLineHeight = 0;  // if equal to the maximum, every line has exactly this height
    double maximumLineHeight = 0;  // 0: no limit
    double firstLineIndent = 0;
    double indent = 0;  // of all lines after the first
    bool isListItem = false;

    double lineHeight(double natural) const;  // `natural`, clamped to the minimum and maximum
    bool operator==(const ParagraphStyle&) const = default;
};

// An image within a text. `bounds` is relative to the baseline, with y pointing up. Doesn't change the line height.
struct TextAttachment {
    static constexpr std::string_view character = "\uFFFC";

    Ref<Image> image;
    Rect bounds;

    bool operator==(const TextAttachment&) const = default;
};

struct TextAttributes {
    std::optional<Font> font;
    std::optional<Color> color;
    std::optional<ParagraphStyle> paragraph;
    std::optional<double> kerning;
    std::optional<double> baselineOffset;  // moves the glyphs up, not the line
    std::optional<std::string> link;
    std::optional<TextAttachment> attachment;

    bool operator==(const TextAttributes&) const = default;
};

// A text with attributes for ranges of its bytes, such as fonts and links.
class AttributedString {
public:
    struct Run {
        TextRange range;
        TextAttributes attributes;

        bool operator==(const Run&) const = default;
    };

    AttributedString() = default;
    AttributedString(std::string text, TextAttributes attributes = {});
    static AttributedString withAttachment(TextAttachment attachment);

    const std::string& text() const { return text_; }
    bool isEmpty() const { return text_.empty(); }
    const std::vector<Run>& runs() const { return runs_; }  // cover the whole text; adjacent runs differ

    void append(const AttributedString& other);
    void set(const TextAttributes& attributes, TextRange range);  // attributes without a value stay unchanged
    void set(const TextAttributes& attributes) { set(attributes, {0, text_.size()}); }
    template <class Value>
    void remove(std::optional<Value> TextAttributes::*attribute, TextRange range) {
        change(range, [attribute](TextAttributes& attributes) { (attributes.*attribute).reset(); });
    }

    bool operator==(const AttributedString&) const = default;

private:
    void change(TextRange range, const std::function<void(TextAttributes&)>& change);

    std::string text_;
    std::vector<Run> runs_;
};

}  // namespace ui
