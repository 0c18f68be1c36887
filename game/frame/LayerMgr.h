#pragma once

#include "engine/base/Layers.h"
#include "game/foundation/Names.h"

namespace game {

// The layers by name, and the sets of them that the game asks for. Looked up once.
struct LayerMgr {
    static int Default();
    static int Walks();
    static int SceneObject();
    static int Player();
    static int Interaction();
    static int Vehicles();
    static int Box();
    static int Destructible();
    static int Detect();
    static int Pipe();
    static int AI();

    static LayerMask PlayerMask();
    static LayerMask WalksMask();
    static LayerMask BoxMask();
    static LayerMask SceneObjectMask();
    static LayerMask VehiclesMask();
    static LayerMask PipeMask();
    static LayerMask DetectMask();
    static LayerMask DefaultMask();

    static LayerMask GroundMask();   // Walks, SceneObject
    static LayerMask Ground2Mask();  // and Box
    static LayerMask Ground3Mask();  // and Interaction
    static LayerMask Ground4Mask();  // Walks alone
    static LayerMask Ground5Mask();  // Platform
    static LayerMask InterMask();    // Interaction, SceneObject, Box
    static LayerMask Inter2Mask();   // Vehicles, Box
    static LayerMask AIGroundMask(); // Walks, SceneObject, Building, AiWalk
};

} // namespace game
