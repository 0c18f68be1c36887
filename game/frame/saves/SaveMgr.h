/*
 * Reads, writes and deletes saved values through one scheme: NameOf turns the key into text,
 * KeyText adds the arguments and the version, and Saves does the access in the given file. The
 * short forms below fix the file to SavePath_InGame. A value is found again only with the same key
 * name, arguments, version and file.
 */
#pragma once

#include <string>
#include <type_traits>

#include "engine/store/Saves.h"
#include "engine/type/Enum.h"
#include "game/foundation/Singleton.h"
#include "game/frame/DataDefine.h"
#include "game/frame/configs/GlobalConfig.h"

namespace game::Util {

// All that lasts: settings, progress, permanent unlocks. A value stands under its key's name, up to two
// arguments and the save-file version of the configuration, in one of the four files of DataDefine.
class SaveMgr : public Singleton<SaveMgr> {
public:
    // The names are part of the saved keys, so renaming one cuts it off from its stored value,
    // while the order is not saved. ENUM_NAMES in SaveMgr.cpp covers 0 to 34, which is DpadScale,
    // and has to grow with this list.
    enum class SaveKey {
        Scene,
        CheckPoint,
        Step,
        SavePoint,
        Played,
        UniqueInteractableItem,
        Item,
        ItemList,
        ModuleActivatedStatus,
        ModuleFirstUseStatus,
        GlobalGravityPercent,
        Scenario,
        Environment,
        SceneMax,
        CheckPointMax,
        PlayerDieCount,
        PlayTime,
        CarHangNum,
        Document,
        Achievement,
        JoystickVibrationOff,
        Key,
        TempSavePoint,
        Brightness,
        BrightnessSet,
        UnlockedExchangeSkill,
        InhibitionMachine,
        JumpOnSand,
        CreditsShown,
        RoriVedFailFlag,
        ResetKey,
        VAclear,
        SelfSaved,
        DpadSet,
        DpadScale,
    };

    // Key may be another enum that NameOf can name. Only the name enters the text, so equal names
    // from two enums share one value within a file.
    template <class Key, class T>
    void SaveData(Key key, const T& value, const std::string& file) {
        Saves::Set(file, KeyText(NameOf(key)), value);
    }
    // The number of parameters picks the overload: with four, the second is an argument and the
    // third the value.
    template <class Key, class T>
    void SaveData(Key key, int argument, const T& value, const std::string& file) {
        Saves::Set(file, KeyText(NameOf(key), {argument}), value);
    }
    // The order of the arguments counts: 1, 2 and 2, 1 are different entries.
    template <class Key, class T>
    void SaveData(Key key, int argument1, int argument2, const T& value, const std::string& file) {
        Saves::Set(file, KeyText(NameOf(key), {argument1, argument2}), value);
    }

    // The type of the fallback decides the type that is read: 0 asks for an int, false for a bool.
    // A text fallback has to be a std::string, as a bare literal would make T an array, which
    // cannot be returned.
    template <class Key, class T>
    T GetData(Key key, const T& fallback, const std::string& file) {
        return Saves::Get(file, KeyText(NameOf(key)), fallback);
    }
    template <class Key, class T>
    T GetData(Key key, int argument, const T& fallback, const std::string& file) {
        return Saves::Get(file, KeyText(NameOf(key), {argument}), fallback);
    }
    template <class Key, class T>
    T GetData(Key key, int argument1, int argument2, const T& fallback, const std::string& file) {
        return Saves::Get(file, KeyText(NameOf(key), {argument1, argument2}), fallback);
    }

    // Names one entry of the present version; those saved with arguments need the overloads below.
    template <class Key>
    void DeleteData(Key key, const std::string& file) {
        Saves::Delete(file, KeyText(NameOf(key)));
    }
    template <class Key>
    void DeleteData(Key key, int argument, const std::string& file) {
        Saves::Delete(file, KeyText(NameOf(key), {argument}));
    }
    template <class Key>
    void DeleteData(Key key, int argument1, int argument2, const std::string& file) {
        Saves::Delete(file, KeyText(NameOf(key), {argument1, argument2}));
    }

    int GetSaveVer(); // 0 while the configuration cannot be loaded

    // "InGame.sav"
    void SaveInt(SaveKey key, int value) { SaveData(key, value, DataDefine::SavePath_InGame); }
    // A missing value and a saved 0 look the same to the caller.
    int GetInt(SaveKey key) { return GetData(key, 0, DataDefine::SavePath_InGame); }
    void SaveString(SaveKey key, const std::string& value) {
        SaveData(key, value, DataDefine::SavePath_InGame);
    }
    std::string GetString(SaveKey key, const std::string& fallback) {
        return GetData(key, fallback, DataDefine::SavePath_InGame);
    }
    void SaveBool(SaveKey key, bool value) { SaveData(key, value, DataDefine::SavePath_InGame); }
    // Stored as "off", so that with nothing saved yet the vibration is on.
    bool JoystickVibrationOff() {
        return GetData(SaveKey::JoystickVibrationOff, false, DataDefine::SavePath_InGame);
    }
    void SetJoystickVibrationOff(bool off) { SaveBool(SaveKey::JoystickVibrationOff, off); }

    bool Played();     // the opening is over
    int GetMaxCkpId(); // the furthest checkpoint, 0 at first

private:
    std::string KeyText(const std::string& name, std::initializer_list<int> arguments = {});

    // Empty until GetSaveVer first succeeds, then kept.
    Ref<GlobalConfig> m_globalConfig;
};

} // namespace game::Util
