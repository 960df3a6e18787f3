#pragma once

#include <string>
#include <vector>

#include "kit/actions/Action.h"
#include "quellan/theme/DynamicTypeTextView.h"

namespace quellan {

// A short text with links that perform actions.
class LinkedTextView : public ui::View, public virtual ui::TextViewDelegate {
public:
    struct Item {
        std::string text;  // the last occurrence in the whole text becomes the link
        Ref<Action> action;
    };

    LinkedTextView(const ui::Rect& frame, const FontUseCase& useCase);

    const std::optional<std::string>& text() const { return text_; }  // not changed by setText() with items
    void setText(std::optional<std::string> text);                    // removes all links
    void setText(const std::string& text, std::vector<Item> items);

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

    bool shouldOpenLink(ui::TextView& view, const std::string& url) override;

private:
    Ref<DynamicTypeTextView> textView_;
    std::vector<Item> items_;
    std::optional<std::string> text_;
};

}  // namespace quellan
