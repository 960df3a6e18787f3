#pragma once

#include <map>
#include <string>

#include "platform/base/Observable.h"
#include "platform/controls/Control.h"
#include "platform/text/Label.h"
#include "quellan/offers/LyraneDownloadProgressView.h"

namespace quellan {

struct LyraneLibraryAddKeepLocalControlStatus {
    enum Type { none = 0, addable, downloadable, waiting, downloading, downloaded };

    Type statusType = none;
    double downloadProgress = 0;  // 0…1; used while downloading

    bool operator==(const LyraneLibraryAddKeepLocalControlStatus&) const = default;
};

// Shows whether an item can be added or downloaded, or the progress of its download: an icon with an optional title.
class LyraneLibraryAddKeepLocalControl : public ui::Control {
public:
    using Status = LyraneLibraryAddKeepLocalControlStatus;
    enum class DisplayStyle { plain = 0, filled };  // filled: with a capsule in the tint color while addable

    static constexpr const char* showsDownloadedIndicatorKey = "LyraneKeepLocalControlShouldShowDownloadedIndicator";

    LyraneLibraryAddKeepLocalControl();

    const Status& controlStatus() const { return controlStatus_; }
    void setControlStatus(Status status, bool animated = false);
    DisplayStyle displayStyle() const { return displayStyle_; }
    void setDisplayStyle(DisplayStyle style);
    bool allowsAddImage() const { return allowsAddImage_; }
    void setAllowsAddImage(bool allows);
    std::optional<std::string> title(Status::Type type) const;
    void setTitle(const std::optional<std::string>& title, Status::Type type);

    ui::Size sizeThatFits(ui::Size available) override;  // for the current status; fills the available height
    ui::Size intrinsicContentSize() override;            // large enough for every status
    ui::Size maximumSize(double preferredHeight) const;
    void layoutSubviews() override;

    void setHighlighted(bool highlighted) override;
    ui::View* hitTest(ui::Point point) override;
    bool pointInside(ui::Point point) override;
    void tintColorDidChange() override;
    void traitCollectionDidChange(const ui::TraitCollection* previous) override;
    void didMoveToWindow() override;

protected:
    bool beginTracking(ui::Touch&) override { return controlStatus_.statusType != Status::waiting; }
    void endTracking(ui::Touch*) override { hadFirstTouchHighlight_ = false; }
    void cancelTracking() override { hadFirstTouchHighlight_ = false; }

private:
    // Appearance.
    void showProgress(double progress, bool animated);
    void closeRing();
    void updateContent();
    void updateProgressView();
    void updateBackgroundView();
    void updateImageView();
    void updateTitleLabel();
    void updateTitleColor();
    void rotateWhileWaiting();
    Ref<ui::Image> statusImage() const;
    std::optional<ui::Color> statusImageTint() const;

    // Layout from left to right; place() mirrors frames if necessary. The layOut functions return the area that the
    // capsule has to cover.
    static ui::Font titleFont(Status::Type type);
    ui::Size expectedSize(Status::Type type, double preferredHeight) const;
    ui::Rect layOutTitle(const ui::Rect& area);
    ui::Rect layOutImage(const ui::Rect& area);
    ui::Rect layOutProgressView(const ui::Rect& area);
    double startOf(double width, const ui::Rect& area) const;
    void place(ui::View& view, const ui::Rect& frame) const;

    // Contains all other views, so that a touch dims them together.
    const Ref<ui::View> contentView_ = make<ui::View>();

    // The next four views are null unless the current status needs them.
    Ref<ui::View> backgroundView_;
    Ref<ui::Label> titleLabel_;
    Ref<ui::ImageView> imageView_;
    Ref<LyraneDownloadProgressView> progressView_;
    std::map<Status::Type, std::string> titles_;
    Status controlStatus_;
    DisplayStyle displayStyle_ = DisplayStyle::plain;
    bool allowsAddImage_ = true;
    int statusRevision_ = 0;  // lets a delayed update detect that it is outdated
    bool hadFirstTouchHighlight_ = false;
    ui::Subscription willEnterForeground_;  // restarts the spinner; null unless the status is waiting
};

}  // namespace quellan
