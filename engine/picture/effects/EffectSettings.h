#pragma once

#include <vector>

#include "engine/base/Maths.h"
#include "engine/type/FieldKinds.h"

namespace engine {

class EffectSettings;

// One setting of a screen effect, which volumes blend: a value, and whether it is overridden. In content the
// value alone; to name it there overrides it.
class ParameterBase {
public:
    explicit ParameterBase(EffectSettings& owner);
    virtual ~ParameterBase() = default;
    ParameterBase(const ParameterBase&) = delete;

    bool overridden = false;

    // Moves towards the same parameter of another settings object of this class.
    virtual void BlendTo(const ParameterBase& target, float weight) = 0;
    virtual void CopyFrom(const ParameterBase& other) = 0;
    virtual bool HasValueOf(const ParameterBase& other) const = 0;
};

template <class T>
class Parameter final : public ParameterBase {
public:
    Parameter(EffectSettings& owner, T value) : ParameterBase(owner), value(value) {}

    T value;

    void Override(T v) {
        value = v;
        overridden = true;
    }
    void Interp(T a, T b, float t) { Override(Between(a, b, Clamp01(t))); } // t is clamped
    operator const T&() const { return value; }

    void BlendTo(const ParameterBase& target, float weight) override {
        value = Between(value, static_cast<const Parameter&>(target).value, weight);
    }
    void CopyFrom(const ParameterBase& other) override {
        value = static_cast<const Parameter&>(other).value;
        overridden = other.overridden;
    }
    bool HasValueOf(const ParameterBase& other) const override {
        return value == static_cast<const Parameter&>(other).value;
    }

private:
    static T Between(T a, T b, float t) {
        if constexpr (std::is_same_v<T, bool>)
            return t > 0 ? b : a;
        else if constexpr (std::is_same_v<T, int>)
            return int(std::lround(LerpUnclamped(float(a), float(b), t)));
        else
            return a + (b - a) * t;
    }
};

using BoolParameter = Parameter<bool>;
using IntParameter = Parameter<int>;
using FloatParameter = Parameter<float>;
using ColourParameter = Parameter<Colour>;
using VectorParameter = Parameter<Vector2>;

// The settings of one screen effect. An effect runs while its blended "enabled" is true: from a profile file
// unless that says no, from code once it is overridden. A class declares its parameters in order and
// describes them as fields; see BuiltInEffects.
class EffectSettings : public Referable {
    DESCRIBED_ROOT(EffectSettings)
private:
    friend class ParameterBase;
    std::vector<ParameterBase*> m_Parameters; // stands before the parameters, which enter themselves

public:
    BoolParameter enabled{*this, false};

    const std::vector<ParameterBase*>& Parameters() const { return m_Parameters; }
};

template <class T>
struct FieldKind<Parameter<T>> {
    static std::string Name() { return FieldKind<T>::Name(); }
    static void Read(Parameter<T>& field, const Content& content, ContentReader& reader) {
        FieldKind<T>::Read(field.value, content, reader);
        field.overridden = true;
    }
    static void Copy(const Parameter<T>& from, Parameter<T>& to, const RefMap&) { to.CopyFrom(from); }
    static Value Get(const Parameter<T>& field) { return field.value; }
    static bool Set(Parameter<T>& field, const Value& value) {
        const auto fitting = value.As<T>();
        if (fitting) field.Override(*fitting);
        return fitting.has_value();
    }
};

} // namespace engine

#define EFFECT_SETTINGS(Class) DESCRIBED(Class, ::engine::EffectSettings)
#define EFFECT_SETTINGS_FIELDS(Class) DESCRIBED_FIELDS(Class)
