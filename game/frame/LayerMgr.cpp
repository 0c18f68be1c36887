/*
 * Turns the names of layers into numbers and masks for physics queries and collision tests. The
 * two macros write one accessor per name, and each accessor keeps its result in a local static, so
 * the first call does the lookup and later ones return the stored value.
 */
#include "game/frame/LayerMgr.h"

namespace game {

// The method's name is also the text that is looked up, so it must match the layer's name letter
// for letter.
#define LAYER(name)                                     \
    int LayerMgr::name() {                              \
        static const int layer = Layers::Number(#name); \
        return layer;                                   \
    }
// Here the name is free, and the layers are those listed after it.
#define MASK(name, ...)                                            \
    LayerMask LayerMgr::name() {                                   \
        static const LayerMask mask = Layers::Mask({__VA_ARGS__}); \
        return mask;                                               \
    }

LAYER(Default)
LAYER(Walks)
LAYER(SceneObject)
LAYER(Player)
LAYER(Interaction)
LAYER(Vehicles)
LAYER(Box)
LAYER(Destructible)
LAYER(Detect)
LAYER(Pipe)
LAYER(AI)

MASK(PlayerMask, "Player")
MASK(WalksMask, "Walks")
MASK(BoxMask, "Box")
MASK(SceneObjectMask, "SceneObject")
MASK(VehiclesMask, "Vehicles")
MASK(PipeMask, "Pipe")
MASK(DetectMask, "Detect")
MASK(DefaultMask, "Default")
MASK(GroundMask, "Walks", "SceneObject")
MASK(Ground2Mask, "Walks", "SceneObject", "Box")
MASK(Ground3Mask, "Walks", "SceneObject", "Interaction", "Box")
MASK(Ground4Mask, "Walks")
MASK(Ground5Mask, "Platform")
MASK(InterMask, "Interaction", "SceneObject", "Box")
MASK(Inter2Mask, "Vehicles", "Box")
MASK(AIGroundMask, "Walks", "SceneObject", "Building", "AiWalk")

} // namespace game
