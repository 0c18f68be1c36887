#pragma once

#include <memory>
#include <optional>

#include "engine/object/Callback.h"
#include "game/foundation/Names.h"

namespace game {

// What a callback will bring, for a routine to wait for. Copies wait for the same.
//
//     const Arrival<Ref<Scenes>> room;
//     maps.LoadMap(MapData(id), room.Receiver());
//     co_await room;
template <class T>
class Arrival {
public:
    Callback<void(T)> Receiver() const {
        return [value = m_Value](T brought) { *value = std::move(brought); };
    }
    bool IsDone() const { return m_Value->has_value(); }
    const T& Value() const { return m_Value->value(); } // throws before it has come

private:
    std::shared_ptr<std::optional<T>> m_Value = std::make_shared<std::optional<T>>();
};

} // namespace game
