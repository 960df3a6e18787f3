#pragma once

namespace ui {
class ViewController;
}

namespace quellan {

// A split view that has a default page for its second column.
class DefaultDetailsProviding {
public:
    virtual ~DefaultDetailsProviding() = default;

    virtual void showDefaultDetails() = 0;
};

// Replaces a page that has become empty by the default page. Returns false if `page` isn't on top of the second column.
bool replaceByDefaultDetails(ui::ViewController& page);

}  // namespace quellan
