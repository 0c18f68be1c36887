#include "engine/object/Ref.h"

#include <cxxabi.h>

#include <cstdlib>
#include <string>

#include "engine/base/Error.h"

namespace engine {

namespace detail {

void ThrowMissing(const char* typeName, bool wasSet) {
    char* readable = abi::__cxa_demangle(typeName, nullptr, nullptr, nullptr);
    const std::string name = readable ? readable : typeName;
    std::free(readable);
    throw MissingReference("a reference to " + name + (wasSet ? " outlived its target" : " was never set"));
}

Life* LifeOf(const Referable* target) { return target ? target->m_Life : nullptr; }

} // namespace detail

Referable::Referable() {
    static uint64_t lastId = 0;
    m_Life = new detail::Life{this, ++lastId, 1};
}

Referable::~Referable() {
    EndLife();
    if (--m_Life->references == 0) delete m_Life;
}

void Referable::EndLife() { m_Life->target = nullptr; }

} // namespace engine
