#pragma once

#include <optional>
#include <typeinfo>
#include <vector>

#include "kit/models/Shelf.h"
#include "platform/graphics/Image.h"
#include "platform/lists/CellClass.h"
#include "quellan/shelves/HorizontalShelfLayout.h"
#include "quellan/theme/PageTraitEnvironment.h"

namespace velmora {
class ArtworkLoader;
}

namespace quellan {

using Hints = std::optional<ShelfPresentationHints>;

// Whether an item is part of a vertical section of the page or of a horizontal shelf.
enum class ModelViewLayoutAxis { vertical, horizontal };

struct SideInsets {
    double left = 0, right = 0;

    bool operator==(const SideInsets&) const = default;
};

struct ArtworkSize {
    ui::Size size;
    ui::ContentMode contentMode = ui::ContentMode::aspectFit;  // for artwork without a crop

    bool operator==(const ArtworkSize&) const = default;
};

// The static functions of a cell class, for use without an instance. Created by modelViewClass().
struct ModelViewClass : ui::CellClass {
    void (*prefetchArtwork)(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis, ui::Size fitting,
                            const PageTraitEnvironment&, ArtworkLoader&);
    std::optional<ArtworkSize> (*artworkPrefetchSize)(ModelViewLayoutAxis, ui::Size fitting,
                                                      const PageTraitEnvironment&);
    SideInsets (*horizontalInsets)(SideInsets proposed, const PageTraitEnvironment&);

    // The space between two shelves: spaceBelow of the upper one or, if that is nullopt, spaceAbove of the lower one.
    // `next` is nullopt for the last shelf.
    std::optional<double> (*spaceBelow)(std::optional<ShelfContentType> next, bool nextHasTitle,
                                        const PageTraitEnvironment&, ModelViewLayoutAxis);
    std::optional<double> (*spaceAbove)(std::optional<ShelfContentType> previous, const PageTraitEnvironment&,
                                        ModelViewLayoutAxis);

    ui::Size (*size)(const ModelProtocol&, ui::Size fitting, bool isLastItem, const PageTraitEnvironment&);

    // Null for cells that are never part of a horizontal shelf.
    HorizontalShelfLayout (*horizontalShelfLayout)(int rowsPerColumn, const Hints&, const PageTraitEnvironment&,
                                                   ui::Size fitting);
};

// A cell that shows one item of a shelf, independent of the model's class.
class AnyModelView {
public:
    virtual ~AnyModelView() = default;

    // isLastItem: whether the item is in the last line of its section or, in a horizontal shelf, in the bottom row.
    virtual void applyModel(ModelProtocol&, ModelViewLayoutAxis, bool isLastItem, const Hints&,
                            const PageTraitEnvironment&) = 0;
    virtual void didSelectModel(ModelProtocol&) = 0;  // called before the presenter's didSelectItem()
};

// The defaults of ModelViewClass. Cell classes replace them by static functions of the same name.
struct ModelViewDefaults {
    static std::optional<ArtworkSize> artworkPrefetchSize(ModelViewLayoutAxis, ui::Size, const PageTraitEnvironment&) {
        return {};
    }
    static SideInsets horizontalInsets(SideInsets proposed, const PageTraitEnvironment&) { return proposed; }
    static std::optional<double> spaceBelow(std::optional<ShelfContentType> next, bool nextHasTitle,
                                            const PageTraitEnvironment&, ModelViewLayoutAxis);
    static std::optional<double> spaceAbove(std::optional<ShelfContentType>, const PageTraitEnvironment&,
                                            ModelViewLayoutAxis) {
        return {};
    }
    static constexpr decltype(ModelViewClass::horizontalShelfLayout) horizontalShelfLayout = nullptr;

protected:
    // A layout with the page's margins and column spacing.
    static HorizontalShelfLayout makeHorizontalShelfLayout(ui::Size itemSize, int rowsPerColumn,
                                                           const PageTraitEnvironment&);

    static void prefetch(const std::vector<Ref<ModelProtocol>>& items, const std::optional<ArtworkSize>& size,
                         ArtworkLoader& loader);
    static void reportMismatch(std::string_view cell, const std::type_info& expected, const ModelProtocol& received);
};

// Base of a cell for one class of models. The cell must declare
//     static ui::Size size(const Model&, ui::Size fitting, bool isLastItem, const PageTraitEnvironment&);
// and may declare apply() and didSelect() with the same parameters as below.
template <class Cell, class Model>
class ModelView : public virtual AnyModelView, public ModelViewDefaults {
public:
    void apply(Model&, ModelViewLayoutAxis, bool /*isLastItem*/, const Hints&, const PageTraitEnvironment&) {}
    void didSelect(Model&) {}

    static void prefetchArtwork(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis axis,
                                ui::Size fitting, const PageTraitEnvironment& page, ArtworkLoader& loader) {
        prefetch(items, Cell::artworkPrefetchSize(axis, fitting, page), loader);
    }
    static ui::Size sizeOfModel(const ModelProtocol& model, ui::Size fitting, bool isLastItem,
                                const PageTraitEnvironment& page) {
        auto own = ownModel(model);
        return own ? Cell::size(*own, fitting, isLastItem, page) : ui::Size();
    }
    void applyModel(ModelProtocol& model, ModelViewLayoutAxis axis, bool isLastItem, const Hints& hints,
                    const PageTraitEnvironment& page) override {
        if (auto own = ownModel(model)) static_cast<Cell&>(*this).apply(*own, axis, isLastItem, hints, page);
    }
    void didSelectModel(ModelProtocol& model) override {
        if (auto own = ownModel(model)) static_cast<Cell&>(*this).didSelect(*own);
    }

private:
    template <class Received>
    static auto ownModel(Received& received) {
        using Own = std::conditional_t<std::is_const_v<Received>, const Model, Model>;
        auto own = dynamic_cast<Own*>(&received);
        if (!own) reportMismatch(Cell::cellClass.name, typeid(Model), received);
        return own;
    }
};

template <class Cell>
constexpr ModelViewClass modelViewClass(std::string_view name) {
    return {{name, ui::makeCell<Cell>}, Cell::prefetchArtwork, Cell::artworkPrefetchSize, Cell::horizontalInsets,
            Cell::spaceBelow,           Cell::spaceAbove,      Cell::sizeOfModel,         Cell::horizontalShelfLayout};
}

}  // namespace quellan
