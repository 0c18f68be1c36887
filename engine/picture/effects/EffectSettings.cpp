/*
 * Enters each parameter in its owner's list, so that declaration order gives its index.
 */
#include "engine/picture/effects/EffectSettings.h"

#include "engine/type/Fields.h"

namespace engine {

DESCRIBED_FIELDS(EffectSettings) { FIELD(enabled, "enabled"); }

ParameterBase::ParameterBase(EffectSettings& owner) { owner.m_Parameters.push_back(this); }

} // namespace engine
