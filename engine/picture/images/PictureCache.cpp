/*
 * Returns a picture from disk if a file of its name can be read, and otherwise runs make and times
 * it. Results that took 50 milliseconds or more are written for the next time; quicker ones are
 * made anew. Without a cache folder nothing is read or written.
 */
#include "engine/picture/images/PictureCache.h"

#include <chrono>
#include <filesystem>
#include <fstream>
#include <optional>
#include <sstream>

#include "engine/base/Application.h"
#include "engine/base/Error.h"

namespace engine {

static std::optional<Image> ReadCached(const std::string& path) {
    std::ostringstream bytes;
    // Inserting nothing sets the failure bit, so a missing file and an empty one both end here.
    if (!(bytes << std::ifstream(path, std::ios::binary).rdbuf())) return {};
    try {
        return Image::Decode(bytes.view());
    } catch (const Error&) {
        return {};
    }
}

// Under another name first: other runs read the folder at the same time.
static void WriteCached(const std::string& path, const Image& image) {
    const std::string unfinished =
        path + std::to_string(std::chrono::steady_clock::now().time_since_epoch().count());
    std::ofstream file(unfinished, std::ios::binary);
    file << image.Png();
    file.close();
    std::error_code ignored;
    // The state after close covers the whole write, so a file cut short does not get the real
    // name.
    if (file) std::filesystem::rename(unfinished, path, ignored);
    // Clears up after a failed write or rename; after a good rename nothing is left under this
    // name.
    std::filesystem::remove(unfinished, ignored);
}

Image CachedPicture(const std::string& name, const std::function<Image()>& make) {
    constexpr std::chrono::milliseconds kSlow(50);
    const std::string folder = Application::CacheFolder();
    if (folder.empty()) return make();
    const std::string path = folder + name + ".png";
    if (std::optional<Image> kept = ReadCached(path)) return std::move(*kept);
    const auto start = std::chrono::steady_clock::now();
    Image image = make();
    if (std::chrono::steady_clock::now() - start >= kSlow) WriteCached(path, image);
    return image;
}

} // namespace engine
