#pragma once

#include <future>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// A packed folder of content (engine/codec/Pack.h). While it is open, Resources finds its files by their
// paths below that folder; afterwards they are unloaded.
class Bundle {
public:
    // On the worker. The future throws Error for a file that is missing or damaged.
    static std::future<std::unique_ptr<Bundle>> Read(const std::string& file);
    ~Bundle();

    void Open();
    const std::vector<std::string>& AssetNames() const { return m_AssetNames; } // in the pack's order

private:
    void Unpack(const std::string& file);

    std::string m_Scratch, m_Root; // the folder that it is unpacked into, and its own one in there
    std::vector<std::string> m_AssetNames;
    bool m_IsOpen = false;
};

} // namespace engine
