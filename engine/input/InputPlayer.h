#pragma once

#include <map>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/Vector.h"
#include "engine/input/InputMapping.h"
#include "engine/input/PressLatch.h"

namespace engine {

// Asked for actions in place of keys. All devices belong to the player.
class InputPlayer final : public Referable {
public:
    static Ref<InputPlayer> Find(std::string_view name); // empty before its InputMapping exists
    static bool IsBound(Key key);                        // whether any player does something with it

    int ActionId(std::string_view name) const;                         // -1 when unknown
    const InputAction* Action(int id) const;                           // null when unknown
    std::vector<InputAction> Actions(std::string_view category) const; // in the order of the content

    // The keyboard and all pads together. Steps and frames each get their own answer, as PressLatch says.
    // False for -1.
    bool Held(int id) const;
    bool WentDown(int id) const;
    bool WentUp(int id) const;

    // The device with the larger deflection counts. Keys give -1, 0 or 1. 0 for -1.
    Vector2 AxisRaw(int xId, int yId) const;
    Vector2 Axis(int xId, int yId) const; // keys take 0.1 s of real time from 0 to 1 and back

    Ref<KeyMap> Map(InputKind kind, std::string_view category) const; // empty when there is none
    void LoadDefaults(InputKind kind);                                // replaces that kind's maps

    // In the stored preferences. Actions that are gone drop out, new ones get their defaults.
    void LoadMaps();
    void LoadMaps(int padId); // those that this pad uses
    void SaveMaps() const;
    void SaveMaps(int padId) const;

    explicit InputPlayer(const InputMapping& mapping);
    ~InputPlayer() override;

    static void OnInput(); // called after each event that was read, and when a key was bound
    static void BeginFrame();

private:
    using Maps = std::vector<std::unique_ptr<KeyMap>>;
    const PressLatch* Latch(int id) const;
    const std::string& TypeOfMaps(const std::string& padType) const;
    Vector2 Keys(int xId, int yId) const;
    Vector2 OfDevices(int xId, int yId, Vector2 keys) const;
    bool IsDown(int action) const;
    void AddMaps(InputKind kind, const DefaultMaps& defaults, const std::string& padType = "");
    void AddDefaults(KeyMap& map, const std::string& action = "") const;
    std::string StoreKey(const KeyMap& map) const;
    void Load(KeyMap& map);

    const InputMapping& m_Mapping; // owns the player
    int m_Since;                   // the frame in which it came
    Maps m_Maps;
    std::map<int, PressLatch> m_Buttons; // by action
    std::map<int, float> m_SmoothKeys;
};

} // namespace engine
