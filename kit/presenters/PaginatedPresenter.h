#pragma once

namespace velmora {

// Content that comes page by page. These are asked at every step of a scroll.
class PaginatedPresenter {
public:
    virtual ~PaginatedPresenter() = default;

    virtual bool isLoading() const = 0;    // the first page included, until it is shown
    virtual bool hasNextPage() const = 0;  // false before there is a first one
    virtual void loadNextPage() = 0;
};

}  // namespace velmora
