#pragma once

#include <algorithm>
#include <iterator>
#include <memory>
#include <vector>

namespace engine {

// A list that may change while it is walked: what is added joins at the next walk, what has ended is not
// visited any more. A member says so with IsOver().
template <class T>
class WalkList {
public:
    void Add(std::shared_ptr<T> member) { m_Members.push_back(std::move(member)); }
    bool IsEmpty() const {
        return std::ranges::all_of(m_Members, [](const auto& member) { return member->IsOver(); });
    }

    // "visit" lets no error out.
    template <class Visit>
    void Walk(const Visit& visit) {
        ++m_Walks;
        for (size_t i = 0, count = m_Members.size(); i < count; ++i) {
            const std::shared_ptr<T> member = m_Members[i];
            if (!member->IsOver()) visit(*member);
        }
        if (--m_Walks == 0) DropEnded();
    }

private:
    void DropEnded() {
        const auto ended =
            std::ranges::stable_partition(m_Members, [](const auto& member) { return !member->IsOver(); });
        // Freed last: what goes with a member may run code that adds to this list.
        const std::vector<std::shared_ptr<T>> dropped(std::make_move_iterator(ended.begin()),
                                                      std::make_move_iterator(ended.end()));
        m_Members.erase(ended.begin(), ended.end());
    }

    std::vector<std::shared_ptr<T>> m_Members;
    int m_Walks = 0; // one may run inside another
};

} // namespace engine
