#pragma once

#include <algorithm>
#include <vector>

namespace engine {

// For classes whose living members are asked for often: class Camera : public Component, public
// Listed<Camera>
template <class T>
class Listed {
public:
    Listed(const Listed&) = delete;
    static const std::vector<T*>& All() { return Members(); } // the oldest first, switched off ones too

protected:
    Listed() { Members().push_back(static_cast<T*>(this)); }
    ~Listed() { std::erase(Members(), static_cast<T*>(this)); }

private:
    static std::vector<T*>& Members() {
        static auto& members = *new std::vector<T*>; // outlives all statics
        return members;
    }
};

} // namespace engine
