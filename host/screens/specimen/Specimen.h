#pragma once

#include "host/screens/specimen/Examples.h"

namespace ui {
class NavigationBar;
class TabBar;
}  // namespace ui

namespace host {

ui::Ref<Page> typePage();
ui::Ref<Page> textPage();
ui::Ref<Page> controlsPage();
ui::Ref<Page> barsPage();
ui::Ref<Page> layersPage();
ui::Ref<Page> iconsPage();

// Shows what the toolkit can draw: a page for each of its parts, under a tab of its own.
class Specimen : public ui::View {
public:
    enum class Tab { type, text, controls, bars, layers, icons };

    explicit Specimen(Tab tab = Tab::type);

    void layoutSubviews() override;

private:
    void show(Tab tab);

    ui::Ref<ui::NavigationBar> navigationBar_;
    ui::Ref<ui::TabBar> tabBar_;
    ui::Ref<Page> page_;
};

void openSpecimen(ui::Window& window, Specimen::Tab tab = Specimen::Tab::type);

}  // namespace host
