#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/picture/effects/EffectSettings.h"

namespace engine {

class Camera;
class Material;

// What Render gets: the picture of one camera, and the way to draw on it.
struct EffectPass {
    const Camera& camera;
    int width, height; // of the picture, in pixels
    // Draws one full-screen triangle from the source (the shader's "_MainTex") to the destination.
    std::function<void(Material& material)> draw;
};

// Draws one screen effect; one renderer per camera. Runs after the built-in effects, by order of
// registration.
class EffectRenderer {
public:
    virtual ~EffectRenderer() = default;
    virtual void Init() {}                                                           // at first use
    virtual void Render(const EffectSettings& settings, const EffectPass& pass) = 0; // while the effect runs
    virtual void Release() {}

    using Make = std::unique_ptr<EffectRenderer> (*)();
    static bool Register(const TypeInfo& settings, Make make);
    static const std::vector<std::pair<const TypeInfo*, Make>>& Registered();
};

// Gets the settings as their own class.
template <class Settings>
class EffectRendererOf : public EffectRenderer {
public:
    virtual void Render(const Settings& settings, const EffectPass& pass) = 0;
    void Render(const EffectSettings& settings, const EffectPass& pass) final {
        Render(static_cast<const Settings&>(settings), pass);
    }
};

} // namespace engine

// One line in the renderer's .cpp: SCREEN_EFFECT(RippleEffect, RippleEffectRenderer);
#define SCREEN_EFFECT(Settings, Renderer)                                                         \
    [[maybe_unused]] static const bool Renderer##Registered = ::engine::EffectRenderer::Register( \
        Settings::StaticType(),                                                                   \
        []() -> std::unique_ptr<::engine::EffectRenderer> { return std::make_unique<Renderer>(); })
