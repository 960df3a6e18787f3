#pragma once

#include <string>
#include <vector>

#include "platform/lists/ScrollView.h"
#include "platform/text/Label.h"

// What the pages of parts are laid out with.

namespace host {

using Views = std::vector<ui::Ref<ui::View>>;

inline constexpr ui::Color pageColor = ui::Color::white(0.95);
inline constexpr ui::Color captionColor = ui::Color::white(0.45);

// A label whose letters grow with the text size.
class StyledLabel : public ui::Label {
public:
    StyledLabel(std::string text, ui::TextStyle style, ui::FontTraits traits = {});

    void traitCollectionDidChange(const ui::TraitCollection* previous) override;

private:
    ui::TextStyle style_;
    ui::FontTraits traits_;
};

ui::Ref<ui::Label> caption(std::string text);

// One below the other, each as wide as the column.
class Column : public ui::View {
public:
    Column(double gap, Views views);

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    double gap_;
};

struct Example {
    std::string name;
    ui::Ref<ui::View> view;
};

// Side by side in cells of equal width, each at its own size over its name. What finds no room goes to the next line.
class Grid : public ui::View {
public:
    Grid(double leastWidth, std::vector<Example> examples);

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    struct Cell {
        ui::Ref<ui::View> view;
        ui::Ref<ui::Label> name;
    };

    struct Place {
        ui::Rect view, name;
    };

    std::vector<Place> places(double width) const;

    double leastWidth_;
    std::vector<Cell> cells_;
};

// A name, and at the end of the line the thing itself.
class NamedRow : public ui::View {
public:
    explicit NamedRow(Example example);

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    ui::Ref<ui::Label> name_;
    ui::Ref<ui::View> view_;
};

// A white plate with a title above it. Hairlines part its rows.
class Card : public ui::View {
public:
    Card(std::string title, Views rows);

    void setRowMargins(const ui::EdgeInsets& margins);  // around each row; none lets bars reach from edge to edge

    ui::Size sizeThatFits(ui::Size available) override;
    void layoutSubviews() override;

private:
    ui::Ref<ui::Label> title_;
    ui::Ref<ui::View> plate_;
    Views rows_, hairlines_;
    ui::EdgeInsets rowMargins_{12, 16, 12, 16};
};

// Cards one below the other, on wide screens in two columns.
class Page : public ui::ScrollView {
public:
    explicit Page(Views cards);

    void layoutSubviews() override;

private:
    Views cards_;
};

}  // namespace host
