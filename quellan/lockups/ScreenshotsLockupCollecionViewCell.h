/*
 * Adapts ScreenshotsLockupView to collection views and shelves. The static methods answer
 * questions about size before a cell exists, while the instance methods fill the one nested view,
 * which lives as long as the cell. Texts and images arrive separately: apply() sets the former,
 * and the artwork methods load or give up the latter.
 */
#pragma once

#include "platform/lists/CollectionViewCell.h"
#include "quellan/lockups/ScreenshotsLockupView.h"
#include "quellan/shelves/CellWithArtwork.h"

namespace quellan {

// An app with its screenshots, for horizontal shelves.
class ScreenshotsLockupCollecionViewCell : public ui::CollectionViewCell,
                                           public ModelView<ScreenshotsLockupCollecionViewCell, ScreenshotsLockup>,
                                           public virtual CellWithManagedArtwork {
public:
    static const ModelViewClass cellClass;

    static ui::Size size(const ScreenshotsLockup& lockup, ui::Size fitting, bool, const PageTraitEnvironment& page);
    static HorizontalShelfLayout horizontalShelfLayout(int rowsPerColumn, const Hints&,
                                                       const PageTraitEnvironment& page, ui::Size);

    ScreenshotsLockupCollecionViewCell();

    // Only the lockup matters here; the axis, the position in the list, the hints and the page do
    // not change the content.
    void apply(ScreenshotsLockup& lockup, ModelViewLayoutAxis, bool, const Hints&, const PageTraitEnvironment&) {
        screenshotsLockupView_->apply(lockup);
    }

    ScreenshotsLockupView& screenshotsLockupView() const { return *screenshotsLockupView_; }

    void fetchManagedArtwork(const Ref<ModelProtocol>& model, ArtworkLoader& loader) override;
    void forgetManagedArtworkFetch(ArtworkLoader& loader) override;

    void prepareForReuse() override;
    void layoutSubviews() override;

private:
    const Ref<ScreenshotsLockupView> screenshotsLockupView_ = make<ScreenshotsLockupView>();
};

}  // namespace quellan
