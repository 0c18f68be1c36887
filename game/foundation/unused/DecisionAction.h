#pragma once

#include "game/foundation/UtilSys.h"
#include "game/foundation/containers/Mdic.h"

namespace game::Util {

// Actions with their conditions. All whose condition holds run; one that fails is logged and stops no other.
class DecisionAction {
public:
    int Add(Callback<bool()> verdict, Callback<void()> execute) { // gives the key
        dic.Set(++ckey, {std::move(verdict), std::move(execute)});
        return ckey;
    }
    void Remove(int key) { dic.Remove(key); }
    void Execute() const {
        dic.ForValue([](const Decision& decision) {
            if (decision.verdict()) UtilSys::toInvoke(decision.execute);
        });
    }

private:
    struct Decision {
        Callback<bool()> verdict;
        Callback<void()> execute;
    };
    Mdic<int, Decision> dic;
    int ckey = -1;
};

} // namespace game::Util
