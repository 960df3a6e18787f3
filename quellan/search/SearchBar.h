#pragma once

#include "platform/text/TextField.h"
#include "quellan/Kit.h"

namespace ui {
class Button;
}

namespace quellan {

class SeachBarDelegate {
public:
    virtual ~SeachBarDelegate() = default;

    virtual void clearButtonClicked() = 0;  // called after the text was cleared
};

// A text field for search terms, with a magnifying glass and, while there is text, a button that clears it.
class SearchBar : public ui::TextField {
public:
    static constexpr ui::Size leftViewSize{22, 22};     // of the magnifying glass
    static constexpr double accessoryViewPadding = 10;  // between the field's edges and its icons

    SearchBar();

    void setSearchBarDelegate(Weak<SeachBarDelegate> delegate) { searchBarDelegate_ = std::move(delegate); }
    void setPlaceholderText(const std::string& text);  // in the font() at the time of the call

    void setText(const std::string& text) override;

    ui::Rect textRect(const ui::Rect& bounds) override;
    ui::Rect leftViewRect(const ui::Rect& bounds) override;
    ui::Rect rightViewRect(const ui::Rect& bounds) override;
    void layoutSubviews() override;

private:
    void clearSearchText();
    void updateClearButtonVisibility();

    const Ref<ui::View> magnifyingGlass_;
    const Ref<ui::Button> clearButton_;
    Weak<SeachBarDelegate> searchBarDelegate_;
};

}  // namespace quellan
