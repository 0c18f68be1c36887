#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/resource/Resources.h"
#include "game/foundation/Singleton.h"

namespace engine {
class Template;
}

namespace game {

class OutdoorBgController;

// Keeps one of each outdoor background for as long as a loaded room names it. Ids are those of DREntity.
class OutdoorBgManager : public Singleton<OutdoorBgManager> {
public:
    using Loaded = Callback<void(Ref<SceneObject>)>;

    // The callback gets the background: inside the call when it is there, empty when it cannot be loaded, and
    // not at all when every room has given it up before.
    void LoadBg(int resId, Loaded callback = {});
    void UnloadBg(int resId);

    void Register(OutdoorBgController& bg);
    void Unregister(OutdoorBgController& bg);
    Ref<OutdoorBgController> GetbgControllers() const; // the newest one, or empty

private:
    struct Background {
        int rooms = 0;
        LoadHandle<Template> load;
        Ref<SceneObject> object;
        std::vector<Loaded> waiting;
    };
    void Arrive(const std::string& path);

    std::map<std::string, Background> m_Backgrounds; // by the path of the template
    std::vector<Ref<OutdoorBgController>> _bgControllers;
};

} // namespace game
