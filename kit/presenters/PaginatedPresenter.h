#pragma once

namespace velmora {

// Content that is loaded page by page. Scrolling calls these functions at every step, so they must be fast.
class PaginatedPresenter {
public:
    virtual ~PaginatedPresenter() = default;

    virtual bool isLoading() const = 0;    // true also while the first page loads
    virtual bool hasNextPage() const = 0;  // false until the first page is loaded
    virtual void loadNextPage() = 0;
};

}  // namespace velmora
