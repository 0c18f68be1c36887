#pragma once

#include <functional>
#include <string>

#include "engine/picture/images/Image.h"

namespace engine {

// Pictures that are slow to make are kept on disk under a name that stands for all they are made of. It is
// only a cache: what cannot be read is made anew, and what cannot be written is not kept. On any thread.
Image CachedPicture(const std::string& name, const std::function<Image()>& make);

} // namespace engine
