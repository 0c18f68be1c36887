#pragma once

#include <memory>

namespace engine {

// Takes over what "new" made. Templates that each class instantiates use it in place of make_shared, whose
// machinery the compiler would make anew for each type.
std::shared_ptr<void> Share(void* made, void (*destroy)(void*));
template <class T>
std::shared_ptr<void> Share(T* made) {
    return Share(made, [](void* kept) { delete static_cast<T*>(kept); });
}

} // namespace engine
