#pragma once

#include <algorithm>
#include <vector>

namespace engine {

// A member of classes whose living objects are asked for often:
//     Listed<Camera> m_Listed{*this};
//     for (Camera* camera : Listed<Camera>::All()) ...
template <class T>
class Listed {
public:
    explicit Listed(T& object) : m_Object(&object) { Members().push_back(m_Object); }
    ~Listed() { std::erase(Members(), m_Object); }
    Listed(const Listed&) = delete;

    static const std::vector<T*>& All() { return Members(); } // the oldest first, switched off ones too

private:
    static std::vector<T*>& Members() {
        static auto& members = *new std::vector<T*>; // outlives all statics
        return members;
    }
    T* m_Object;
};

} // namespace engine
