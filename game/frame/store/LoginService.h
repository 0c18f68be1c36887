#pragma once

#include <memory>
#include <string>

#include "engine/object/Callback.h"
#include "game/foundation/Names.h"

namespace game {

// A store's service that knows its players, and for how long the young ones may play. No such library comes
// with the game: the one implementation here lets everybody play.
class LoginService {
public:
    static constexpr int kMayPlay = 500; // an answer; all others mean something else

    struct Settings {
        std::string clientId;
        bool limitsTime, limitsPayment, showsAccountSwitch;
    };

    virtual ~LoginService() = default;
    virtual void Start(const Settings& settings, Callback<void(int)> answered,
                       Callback<void(std::string)> failed) = 0;
    virtual void EnterGame() = 0; // the player begins to play: the time counts

    static std::unique_ptr<LoginService> Make();
};

} // namespace game
