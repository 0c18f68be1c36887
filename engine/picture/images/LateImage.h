#pragma once

#include <atomic>
#include <functional>
#include <mutex>

#include "engine/picture/images/Image.h"
#include "engine/picture/images/Opacity.h"

namespace engine {

// An image that is slow to make. The first thread that needs it makes it; another one waits for that.
class LateImage {
public:
    explicit LateImage(std::function<Image()> make) : m_Make(std::move(make)) {}

    void Make(); // a failure is logged and leaves one clear pixel
    bool IsMade() const { return m_IsMade; }
    std::pair<Image, Opacity> Take();

private:
    std::function<Image()> m_Make;
    std::once_flag m_Once;
    std::atomic<bool> m_IsMade = false;
    Image m_Image;
    Opacity m_Opacity;
};

} // namespace engine
