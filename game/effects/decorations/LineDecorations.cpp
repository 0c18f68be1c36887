// Lines that draw themselves. Only content makes them.

#include "engine/base/Maths.h"
#include "engine/picture/lines/LineRenderer.h"
#include "engine/picture/scenery/ParticleSystem.h"
#include "engine/run/Clock.h"
#include "engine/type/Fields.h"
#include "game/foundation/Names.h"
#include "game/foundation/maths/MathTool.h"

namespace game {

// Its nodes wave about their origins, each a little ahead of the one before.
class AITail final : public Component {
    COMPONENT(AITail, Component)
protected:
    // Nodes and origins pair up by index, so there must be at least as many origins as nodes, or
    // at() throws. Surplus origins are ignored.
    void OnStart() override {
        for (size_t i = 0; i < nodes.size(); ++i) nodes[i]->SetLocalPosition(origins.at(i)->LocalPosition());
    }

    void OnFrame() override {
        // Adding up the phase, rather than multiplying the whole time by the frequency, keeps the
        // wave from jumping when the frequency changes.
        positionTime += Clock::FrameTime() * frequency;
        std::vector<Vector3> points;
        for (size_t i = 0; i < nodes.size(); ++i) {
            // Each node leads the one before by a quarter of a second's worth of phase: 0.5
            // radians at the default frequency of 2.
            const float phase = positionTime + float(i) * frequency * 0.25f;
            // Starts from the origin each time, not from where the node was, so the swing cannot
            // add up to a drift. The line then gets the node's world position.
            nodes[i]->SetLocalPosition(origins.at(i)->LocalPosition() + positionJigAmount * std::sin(phase));
            points.push_back(nodes[i]->Position());
        }
        if (lineRenderer) lineRenderer->SetPoints(std::move(points));
    }

private:
    std::vector<Ref<Transform>> origins, nodes;
    float frequency = 2; // radians a second
    Vector3 positionJigAmount;
    Ref<LineRenderer> lineRenderer;
    float positionTime = 0;
};

COMPONENT_FIELDS(AITail) {
    FIELD(origins, "origins");
    FIELD(nodes, "nodes");
    FIELD(frequency, "frequency");
    FIELD(positionJigAmount, "positionJigAmount");
    FIELD(lineRenderer, "lineRenderer");
}

// Keeps the points that a line has on objects.
class LineRendererSync final : public Component {
    COMPONENT(LineRendererSync, Component)
protected:
    void OnLateFrame() override {
        // An unset entry leaves the point of that index alone, so the list may bind just some of
        // the line's points.
        for (size_t i = 0; i < pos.size(); ++i)
            if (pos[i]) line->SetPoint(int(i), pos[i]->Position());
    }

private:
    Ref<LineRenderer> line;
    std::vector<Ref<Transform>> pos;
};

COMPONENT_FIELDS(LineRendererSync) {
    FIELD(line, "line");
    FIELD(pos, "pos");
}

// An arc that leaves its start bent upwards, and straightens as it nears its end.
class Parabola final : public Component {
    COMPONENT(Parabola, Component)
protected:
    void OnLateFrame() override {
        if (strpos && endpos) lineRenderer->SetPoints(Arc(strpos->Position(), endpos->Position()));
    }

private:
    static constexpr float kStride = 0.5f, kMostBend = 45;
    static constexpr int kMostStrides = 300;

    // Walks from start to end in strides of 0.5, turning each away from the direct way by an angle
    // that shrinks with the distance left. Over 10 units the first stride bends by 45 degrees, and
    // one with 5 units left by 22.5.
    static std::vector<Vector3> Arc(Vector3 at, Vector3 end) {
        std::vector<Vector3> points{at};
        const float whole = Distance(at, end);
        // Ends of 0.5 or less apart get a straight line, which also keeps a zero length out of the
        // division below. The cap of 300 strides limits the walk to 150 units; beyond it the last
        // piece runs straight to the end.
        for (int i = 0; whole > kStride && i < kMostStrides && Distance(at, end) >= kStride; ++i) {
            const Vector3 rest = end - at;
            const float bend = std::min(1.0f, rest.Length() / whole) * kMostBend;
            // The sign flips for ends on the left, since the same turn would bend the arc
            // downwards there.
            const bool goesLeft = Angle(Vector3::Right, rest) > 90;
            at += (Quaternion::Euler(0, 0, goesLeft ? -bend : bend) * rest).Normalised() * kStride;
            points.push_back(at);
        }
        // The walk stops less than a stride short, or at its cap, so the exact end is added here.
        points.push_back(end);
        return points;
    }

    Ref<Transform> strpos, endpos;
    Ref<LineRenderer> lineRenderer;
};

COMPONENT_FIELDS(Parabola) {
    FIELD(strpos, "strpos");
    FIELD(endpos, "endpos");
    FIELD(lineRenderer, "lineRenderer");
}

namespace Util {

// Lays a line through objects. Where one has gone, the line stays as it was.
class LineRendererController final : public Component {
    COMPONENT(LineRendererController, Component)
protected:
    void OnCreated() override {
        if (!line) line = Get<LineRenderer>();
        // Gives each object a slot of its own before the first frame writes by index.
        _controlPoints.resize(controlPoints.size());
    }

    void OnFrame() override {
        for (size_t i = 0; i < controlPoints.size(); ++i)
            if (controlPoints[i]) _controlPoints[i] = controlPoints[i]->Position();
        if (!line) return;
        // Smoothing works on a result of its own and leaves the stored points raw, so it does not
        // build up from frame to frame.
        line->SetPoints(needSmooth ? MathTool::PathSmooth(_controlPoints, smoonthStrength) : _controlPoints);
    }

private:
    std::vector<Ref<Transform>> controlPoints;
    Ref<LineRenderer> line; // unset: that of its object
    bool needSmooth = false;
    int smoonthStrength = 2;
    std::vector<Vector3> _controlPoints;
};

COMPONENT_FIELDS(LineRendererController) {
    FIELD(controlPoints, "controlPoints");
    FIELD(line, "line");
    FIELD(needSmooth, "needSmooth");
    FIELD(smoonthStrength, "smoonthStrength");
}

// Joins the particles of its object that are near each other. It tries every pair: keep them few.
class ParticleSystemLine final : public Component {
    COMPONENT(ParticleSystemLine, Component)
protected:
    void OnStart() override { mParticleSystem = Get<ParticleSystem>(); }

    // Takes lines from the pool in order, one for each near pair, and hides what is left over. If
    // 5 particles are all near each other they use 10 lines; when 3 remain, 3 lines are redrawn
    // and 7 hidden. The work grows with the square: 100 particles mean 4950 tests a frame.
    void OnLateFrame() override {
        const std::span<const Particle> particles = mParticleSystem->Particles();
        size_t used = 0;
        for (size_t a = 0; a < particles.size(); ++a)
            for (const Particle& other : particles.subspan(a + 1))
                if ((particles[a].position - other.position).LengthSquared() < MinDist * MinDist)
                    Join(PooledLine(used++), particles[a], other);
        for (; used < linePool.size(); ++used) linePool[used]->Object().SetActive(false);
    }

private:
    // The index never passes the size of the pool, because the caller counts up by one, so a new
    // line lands at just that index. Material and sorting layer are set only here; later changes
    // to them reach new lines alone.
    LineRenderer& PooledLine(size_t index) {
        if (index < linePool.size()) return *linePool[index];
        LineRenderer& line = SceneObject::Create("tempLine", &Object()).Add<LineRenderer>();
        line.SetMaterial(mMaterial);
        line.SetSortingLayer(mParticleSystem->SortingLayer());
        linePool.push_back(line);
        return line;
    }

    void Join(LineRenderer& line, const Particle& from, const Particle& to) const {
        // The line may have been hidden in an earlier frame. It may also have joined another pair,
        // so ends and colours are all set again.
        line.Object().SetActive(true);
        line.SetPoints({from.position, to.position});
        line.SetStartColour(from.colour);
        line.SetEndColour(to.colour);
        line.SetStartWidth(LineWidth);
        line.SetEndWidth(LineWidth);
    }

    Ref<ParticleSystem> mParticleSystem;
    Ref<Material> mMaterial;
    std::vector<Ref<LineRenderer>> linePool;
    float MinDist = 5, LineWidth = 0.1f;
};

COMPONENT_FIELDS(ParticleSystemLine) {
    FIELD(mMaterial, "mMaterial");
    FIELD(MinDist, "MinDist");
    FIELD(LineWidth, "LineWidth");
}

} // namespace Util
} // namespace game
