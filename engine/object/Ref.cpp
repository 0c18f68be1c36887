/*
 * Makes the Life record that a target shares with its Refs, empties it when the target ends, and
 * throws when an empty Ref is used.
 */
#include "engine/object/Ref.h"

#include "engine/base/Error.h"
#include "engine/type/TypeName.h"

namespace engine {

namespace detail {

void ThrowMissing(const std::type_info& type, bool wasSet) {
    throw MissingReference("a reference to " + TypeName(type) +
                           (wasSet ? " outlived its target" : " was never set"));
}

Life* LifeOf(const Referable* target) { return target ? target->m_Life : nullptr; }

} // namespace detail

Referable::Referable() {
    static uint64_t lastId = 0;
    // The count starts at 1 for the target's own share, given back in the destructor.
    m_Life = new detail::Life{this, ++lastId, 1};
}

Referable::~Referable() {
    EndLife();
    if (--m_Life->references == 0) delete m_Life;
}

void Referable::EndLife() { m_Life->target = nullptr; }

} // namespace engine
