/*
 * Runs the maker once, whichever thread asks first, and moves the result out, so Take is good for
 * one call.
 */
#include "engine/picture/images/LateImage.h"

#include "engine/base/Log.h"

namespace engine {

void LateImage::Make() {
    std::call_once(m_Once, [this] {
        try {
            m_Image = m_Make();
        } catch (const std::exception& error) {
            Log::Error(error.what());
            m_Image = Image(1, 1);
        }
        m_Opacity = Opacity(m_Image);
        // Set last: whoever sees true finds the image and its opacity finished.
        m_IsMade = true;
    });
}

std::pair<Image, Opacity> LateImage::Take() {
    Make();
    return {std::move(m_Image), std::move(m_Opacity)};
}

} // namespace engine
