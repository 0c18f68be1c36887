#pragma once

#include <algorithm>
#include <vector>

#include "game/foundation/Names.h"

namespace game::Util {

// A list that can take an element only once. It converts to and from plain vectors.
template <class T>
class Mlist : public std::vector<T> {
public:
    using std::vector<T>::vector;
    Mlist(std::vector<T> elements) : std::vector<T>(std::move(elements)) {}

    void AddOrSet(const T& t) {
        if (std::ranges::find(*this, t) == this->end()) this->push_back(t);
    }
    template <class T2, class F>
    Mlist<T2> toList(const F& func) const {
        Mlist<T2> changed;
        for (const T& element : *this) changed.push_back(func(element));
        return changed;
    }
};

} // namespace game::Util
