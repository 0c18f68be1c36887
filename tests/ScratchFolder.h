#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

#include "engine/base/Error.h"

// An empty folder for one test; it goes with all that is in it.
struct ScratchFolder {
    ScratchFolder() {
        if (!mkdtemp(path.data())) throw engine::Error("no temporary folder");
    }
    ~ScratchFolder() { std::filesystem::remove_all(path); }
    std::string operator/(const std::string& name) const { return path + '/' + name; }

    std::string path = std::filesystem::temp_directory_path() / "zephrin-XXXXXX";
};
