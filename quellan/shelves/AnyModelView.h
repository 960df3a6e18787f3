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

// Where an item stands: in a section of the page, or in a row that scrolls sideways.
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

// What a page asks a class of cells before it has a cell: one constant for each, made by modelViewClass.
struct ModelViewClass : ui::CellClass {
    void (*prefetchArtwork)(const std::vector<Ref<ModelProtocol>>& items, ModelViewLayoutAxis, ui::Size fitting,
                            const PageTraitEnvironment&, ArtworkLoader&);
    std::optional<ArtworkSize> (*artworkPrefetchSize)(ModelViewLayoutAxis, ui::Size fitting,
                                                      const PageTraitEnvironment&);
    SideInsets (*horizontalInsets)(SideInsets proposed, const PageTraitEnvironment&);

    // The room between two shelves: the upper one decides, else the lower one. No next type: this is the last shelf.
    std::optional<double> (*spaceBelow)(std::optional<ShelfContentType> next, bool nextHasTitle,
                                        const PageTraitEnvironment&, ModelViewLayoutAxis);
    std::optional<double> (*spaceAbove)(std::optional<ShelfContentType> previous, const PageTraitEnvironment&,
                                        ModelViewLayoutAxis);

    ui::Size (*size)(const ModelProtocol&, ui::Size fitting, bool isLastItem, const PageTraitEnvironment&);

    // None for cells that never stand in a row that scrolls sideways.
    HorizontalShelfLayout (*horizontalShelfLayout)(int rowsPerColumn, const Hints&, const PageTraitEnvironment&,
                                                   ui::Size fitting);
};

// A cell that shows one item of a shelf, whatever its model.
class AnyModelView {
public:
    virtual ~AnyModelView() = default;

    // The last items are those in the last line of their section, in a row that scrolls sideways those that end a
    // column.
    virtual void applyModel(ModelProtocol&, ModelViewLayoutAxis, bool isLastItem, const Hints&,
                            const PageTraitEnvironment&) = 0;
    virtual void didSelectModel(ModelProtocol&) = 0;  // before the page's presenter hears of it
};

// What every class of cells answers unless it declares a static function of the same name.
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
    // A row within the margins of the page, with the page's distance between columns.
    static HorizontalShelfLayout horizontalShelfOf(ui::Size itemSize, int rowsPerColumn, const PageTraitEnvironment&);

    static void prefetch(const std::vector<Ref<ModelProtocol>>& items, const std::optional<ArtworkSize>& size,
                         ArtworkLoader& loader);
    static void reportMismatch(std::string_view cell, const std::type_info& expected, const ModelProtocol& received);
};

// A cell for one class of models. It writes what it needs with its own model in place of ModelProtocol: always
//     static ui::Size size(const Model&, ui::Size fitting, bool isLastItem, const PageTraitEnvironment&);
// and where it has something to do, apply and didSelect, with the arguments of the two here.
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
