#pragma once

#include <string>
#include <vector>

#include "engine/input/InputPlayer.h"
#include "engine/input/KeyListener.h"
#include "game/foundation/Names.h"

namespace game::InputModule {

// One function of the game that a key can be chosen for.
struct KeyContext {
    std::string name; // descriptive: of the action, or of a side of an axis
    int action = -1;
    AxisSide side = AxisSide::Positive;
    int binding = 0; // of the keyboard map; 0: no key yet
};

// What stands behind a panel in which the player chooses keys.
class TarvikKeyLogic {
public:
    TarvikKeyLogic();

    std::vector<KeyContext> Mkdic; // the functions, in order; each name once
    Callback<void()> OnUpdate;     // they were read again

    void Initialize();
    void Updata();
    void TarvikKey(
        const KeyContext& context); // the next key that is pressed is meant; nothing while it waits already
    std::string GetBunLabel(const KeyContext& context) const; // the key's name, "-" without one
    void ResetData();                                         // the default keys
    void StopListening() { inputMapper.Stop(); }
    void Disable(); // saves

private:
    void ListenToPads(); // their maps are loaded and saved as they come and go
    void Save() const;
    void AddEntry(const std::string& name, int action, AxisSide side);
    void OnConflict(KeyConflict& conflict);
    Ref<KeyMap> Keyboard() const;

    KeyListener inputMapper;
    Ref<InputPlayer> selectedPlayer; // empty while the panel is closed
    bool m_IsUpdating = false, m_HearsPads = false;
};

} // namespace game::InputModule
