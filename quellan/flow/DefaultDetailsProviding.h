#pragma once

namespace ui {
class ViewController;
}

namespace quellan {

// Columns that know what to show in the second one when nothing was chosen.
class DefaultDetailsProviding {
public:
    virtual ~DefaultDetailsProviding() = default;

    virtual void showDefaultDetails() = 0;
};

// For the page on top of such a column when there is nothing left for it to show. False: it stands elsewhere.
bool giveWayToDefaultDetails(ui::ViewController& page);

}  // namespace quellan
