#pragma once

#include <string>

#include "engine/object/Ref.h"
#include "engine/type/Describe.h"

namespace engine {

// Something that content files hold and everybody shares: textures, sounds, trees, configurations, templates.
// Resources owns it; others keep a Ref.
class Asset : public Referable {
    DESCRIBED_ROOT(Asset)
public:
    const std::string& Path() const {
        return m_Path;
    }                         // below content/, without ending; empty when made in code
    std::string Name() const; // the path's last part

protected:
    // All fields are read. Throw Error when they do not fit together: the asset then counts as missing.
    virtual void OnLoaded() {}

private:
    friend class ResourceStore;
    std::string m_Path;
};

} // namespace engine

#define ASSET(Class, Base) DESCRIBED(Class, Base)
#define ASSET_FIELDS(Class) DESCRIBED_FIELDS(Class)
