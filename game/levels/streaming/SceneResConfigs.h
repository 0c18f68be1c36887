#pragma once

#include <string>
#include <vector>

namespace game {

struct SceneResData {
    std::string objectName; // "Walk" marks the ground
    std::string resPath;    // of a template

    bool IsGround() const { return objectName == "Walk"; }
};

// The templates that fill a room, in the order in which they come.
struct SceneResConfigs {
    std::vector<SceneResData> dataList;

    // From "SceneConfigs/{0}", "{0}_V" and "{0}_C", each of which may be missing. A damaged one is logged.
    static SceneResConfigs Read(const std::string& assetName);
};

} // namespace game
