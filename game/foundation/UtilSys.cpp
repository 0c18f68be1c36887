/*
 * Calls a callback that may fail, and thins out lists of cast hits.
 */
#include "game/foundation/UtilSys.h"

#include <algorithm>

#include "game/foundation/containers/UtilSysLists.h"

namespace game::Util {

void UtilSys::toInvoke(const Callback<void()>& action) { action.Try({}); }

// Keeps the first hit on each object, in the order given: hits on A, B, A give A, B.
std::vector<CastHit> UtilSys::RemoveDuplicates(const std::vector<CastHit>& l) {
    std::vector<CastHit> first;
    for (const CastHit& hit : l)
        if (std::ranges::find(first, hit.object, &CastHit::object) == first.end()) first.push_back(hit);
    return first;
}

} // namespace game::Util
