/*
 * Cuts an object's sprite or mesh into polygons and turns them into bodies that fly apart.
 * generateFragments reads the picture and the outline, Shatter divides the outline, and
 * MakeFragment builds a switched-off child from each piece. explode detaches those children and
 * switches them on, while CloneExplode does so with copies and leaves the originals waiting. Once
 * released, a piece no longer hangs below its source, so the two lists are the way to find it
 * again for deletion.
 */
#include "game/interactives/items/Explodable.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/geometry/Geometry.h"
#include "engine/object/Transform.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/physics/RigidBody.h"
#include "engine/picture/MeshRenderer.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/type/Fields.h"

ENUM_NAMES(game::Explodable::ShatterType, 0, 1);

namespace game {

namespace {

using geometry::Outline;

// What is cut, in the coordinates of its object.
struct ShatteredPicture {
    Rect area;
    Rect part; // of the texture, which fills the area
    Ref<Material> material;

    // Maps a point of the area to the same relative spot in the texture part. With an area from
    // (-1, -1) of size (2, 2) and a part from (0.5, 0) of size (0.25, 0.5), the point (0, 0) lies
    // halfway and gives (0.625, 0.25). The area must have some width and height, as both are
    // divisors.
    Vector2 PlaceOf(Vector2 point) const {
        const Vector2 way = point - area.min;
        return part.min + Vector2(way.x / area.size.x * part.size.x, way.y / area.size.y * part.size.y);
    }
};

// Starts from the first point and not from the origin, which would otherwise be included in the
// bounds. The list must not be empty.
Rect RectAround(const std::vector<Vector2>& points) {
    Bounds bounds{Vector3(points.front()), {}};
    for (const Vector2 point : points) bounds.Include(Vector3(point));
    return {Vector2(bounds.Min()), Vector2(bounds.Size())};
}

// The mean of the corners, not the centre of the surface: (0, 0), (3, 0) and (0, 3) give (1, 1).
// The outline needs at least one corner.
Vector2 MiddleOfCorners(const Outline& outline) {
    Vector2 sum;
    for (const Vector2 corner : outline) sum += corner;
    return sum / float(outline.size());
}

// A mesh is looked for first, because a fragment of an earlier cut has one. Its texture part is
// recovered from the mesh's own texture places and its material is shared, which is what lets a
// fragment be cut again. Otherwise the object needs a SpriteRenderer, whose texture and colour go
// into a new material.
ShatteredPicture PictureToShatter(const SceneObject& source) {
    if (const Ref<MeshRenderer> fragment = source.Get<MeshRenderer>()) {
        const Mesh& mesh = *fragment->GetMesh();
        const Rect area{Vector2(mesh.LocalBounds().Min()), Vector2(mesh.LocalBounds().Size())};
        return {area, RectAround(mesh.Get().places), fragment->GetMaterial()};
    }
    const SpriteRenderer& renderer = *source.Get<SpriteRenderer>();
    Material& material = Material::Make("SpriteLit");
    material.SetTexture("_MainTex", renderer.GetSprite()->GetTexture());
    material.SetColour("_Color", renderer.GetColour());
    return {renderer.Area(), renderer.GetSprite()->Part(), material};
}

// Only the first path of a polygon is used. Without one the box's corners are taken in turn around
// it: offset (0, 1) and size (2, 4) give corners from (-1, -1) to (1, 3).
Outline OutlineToShatter(const SceneObject& source) {
    const Ref<PolygonCollider> polygon = source.Get<PolygonCollider>();
    if (polygon && !polygon->Paths().empty()) return polygon->Paths().front();
    const BoxCollider& box = *source.Get<BoxCollider>();
    const Vector2 low = box.Offset() - box.Size() / 2, high = box.Offset() + box.Size() / 2;
    return {low, {high.x, low.y}, high, {low.x, high.y}};
}

// The corners and the random points seed the cells. The random ones are drawn from the whole
// rectangle and may lie outside the outline, so the cells can reach beyond it and Shatter has to
// clip them.
std::vector<Outline> ShatterCells(const Explodable& how, const Outline& outline, const Rect& area) {
    std::vector<Vector2> points = outline;
    if (outline.size() == 3) points.push_back(MiddleOfCorners(outline)); // or a triangle would stay whole
    for (int i = 0; i < how.extraPoints; ++i)
        points.push_back({Random::Float(area.min.x, area.Max().x), Random::Float(area.min.y, area.Max().y)});

    if (how.shatterType == Explodable::ShatterType::Voronoi) return geometry::VoronoiCells(points, area);
    std::vector<Outline> cells;
    for (const geometry::Triangle& t : geometry::Delaunay(points)) cells.emplace_back(t.begin(), t.end());
    return cells;
}

// Collects only the pieces of the last round; those before it are cut again by their own corners.
// A box with no extra points, cut into triangles, gives 2 pieces with no further steps. With one
// step each of these is split around its middle into 3, which makes 6, so the number grows quickly
// with the steps.
void Shatter(const Explodable& how, const Outline& outline, const Rect& area, int stepsLeft,
             std::vector<Outline>& pieces) {
    // One cell can yield several shapes, since a hollow in the outline may divide it.
    for (const Outline& cell : ShatterCells(how, outline, area))
        for (const geometry::Shape& shape : geometry::Intersect(cell, outline)) {
            const Outline piece = geometry::Clean(shape.outline);
            if (piece.empty()) continue; // a splinter too thin for a body
            if (stepsLeft > 0)
                Shatter(how, piece, RectAround(piece), stepsLeft - 1, pieces);
            else
                pieces.push_back(piece);
        }
}

Mesh& FragmentMesh(const Outline& piece, Vector2 middle, const ShatteredPicture& picture) {
    Mesh::Shape shape;
    // Triangles share no vertices, so each index is simply the count before its vertex is added:
    // 0, 1, 2, then 3, 4, 5. The texture place is taken from the corner in the source's
    // coordinates, the vertex from the corner relative to the middle.
    for (const geometry::Triangle& triangle : geometry::Triangulate(piece))
        for (const Vector2 corner : triangle) {
            shape.triangles.push_back(uint32_t(shape.vertices.size()));
            shape.vertices.push_back(Vector3(corner - middle));
            shape.places.push_back(picture.PlaceOf(corner));
        }
    return Mesh::Make(std::move(shape));
}

// Switched off, below the source. Its origin is its own middle: an explosion pushes bodies by where they are.
SceneObject& MakeFragment(SceneObject& source, Outline piece, const ShatteredPicture& picture) {
    const Vector2 middle = MiddleOfCorners(piece);
    SceneObject& fragment = SceneObject::Create(source.Name(), &source);
    fragment.SetActive(false);
    fragment.GetTransform().SetLocalPosition(Vector3(middle));

    MeshRenderer& renderer = fragment.Add<MeshRenderer>();
    renderer.SetMesh(FragmentMesh(piece, middle, picture));
    renderer.SetMaterial(picture.material);

    RigidBody& body = fragment.Add<RigidBody>();
    body.SetInterpolate(true);
    if (const Ref<RigidBody> whole = source.Get<RigidBody>()) body.SetVelocity(whole->Velocity());
    // The collider needs the corners around the fragment's origin, as the mesh has them. They are
    // shifted only now because FragmentMesh expects them unshifted.
    for (Vector2& corner : piece) corner -= middle;
    fragment.Add<PolygonCollider>().SetPaths({std::move(piece)});
    return fragment;
}

// Detached first, or the fragment would stay off together with the source that its caller switches
// off next.
void ReleaseFragment(SceneObject& fragment) {
    fragment.GetTransform().SetParent(nullptr);
    fragment.SetActive(true);
}

void DestroyEachFragment(const Explodable::Objects& fragments) {
    for (const Ref<SceneObject>& fragment : fragments)
        if (fragment) Destroy(*fragment);
}

} // namespace

COMPONENT_FIELDS(Explodable) {
    FIELD(allowRuntimeFragmentation, "allowRuntimeFragmentation");
    FIELD(extraPoints, "extraPoints");
    FIELD(subshatterSteps, "subshatterSteps");
    FIELD(fragmentLayer, "fragmentLayer");
    FIELD(sortingLayerName, "sortingLayerName");
    FIELD(orderInLayer, "orderInLayer");
    FIELD(shatterType, "shatterType");
    FIELD(fragments, "fragments");
    CALL(explode);
    CALL(CloneExplode);
    CALL(DeleteCloneFragments);
}

// Without a renderer there is no picture to cut, so nothing is prepared.
void Explodable::OnStart() {
    if (fragments.empty() && !allowRuntimeFragmentation && Get<Renderer>()) generateFragments();
}

// The list keeps its entries after the release, so that deleteFragments can still find the pieces.
void Explodable::explode() {
    if (fragments.empty() && allowRuntimeFragmentation) generateFragments();
    for (const Ref<SceneObject>& fragment : fragments)
        if (fragment) ReleaseFragment(*fragment);
    Object().SetActive(false);
}

// Each copy is made below the fragment's parent, so it starts in the same place, and is released
// from there. Nothing is cut here: with an empty list the object just disappears.
void Explodable::CloneExplode() {
    for (const Ref<SceneObject>& fragment : fragments) {
        if (!fragment) continue;
        cloneFragments.push_back(Instantiate(*fragment, fragment->Parent()));
        ReleaseFragment(*cloneFragments.back());
    }
    Object().SetActive(false);
}

void Explodable::DeleteCloneFragments() { DestroyEachFragment(std::exchange(cloneFragments, {})); }
void Explodable::deleteFragments() { DestroyEachFragment(std::exchange(fragments, {})); }
void Explodable::DestroyFragments() { DestroyEachFragment(fragments); }

void Explodable::fragmentInEditor() {
    deleteFragments();
    generateFragments();
}

// The type and the layer are checked before anything is made, so a wrong setting leaves no
// half-filled list. An unknown type is only logged, a missing layer throws.
void Explodable::generateFragments() {
    if (shatterType != ShatterType::Triangle && shatterType != ShatterType::Voronoi)
        return Log::Note("invalid choice");
    const int layer = Layers::Number(fragmentLayer);
    if (layer < 0) throw Error("There is no layer \"" + fragmentLayer + "\"");

    const ShatteredPicture picture = PictureToShatter(Object());
    std::vector<Outline> pieces;
    Shatter(*this, OutlineToShatter(Object()), picture.area, subshatterSteps, pieces);
    for (const Outline& piece : pieces) {
        SceneObject& fragment = MakeFragment(Object(), piece, picture);
        fragment.SetLayer(layer);
        fragment.Get<Renderer>()->SetSortingLayer(SortingLayers::Number(sortingLayerName));
        fragment.Get<Renderer>()->SetSortingOrder(orderInLayer);
        fragments.push_back(fragment);
    }
    // Told only once the list is complete, since the addons go through all of it.
    for (const Ref<ExplodableAddon>& addon : GetAll<ExplodableAddon>())
        if (addon->Enabled()) addon->OnFragmentsGenerated(fragments);
}

COMPONENT_FIELDS(ExplodableAddon) {}
COMPONENT_FIELDS(ExplodableFragments) {}

// The new Explodable gets no addon of its own, so this ends after one more level. It cuts at once
// and with no extra points or steps, which are not handed on. The outer fragment takes this
// object's layer, while the smaller ones inside it get the owner's fragmentLayer.
void ExplodableFragments::OnFragmentsGenerated(const Explodable::Objects& fragments) {
    const Explodable& owner = *Get<Explodable>();
    for (const Ref<SceneObject>& fragment : fragments) {
        Explodable& next = fragment->Add<Explodable>();
        next.shatterType = owner.shatterType;
        next.fragmentLayer = owner.fragmentLayer;
        next.sortingLayerName = owner.sortingLayerName;
        next.orderInLayer = owner.orderInLayer;
        fragment->SetLayer(Object().Layer());
        next.fragmentInEditor();
    }
}

} // namespace game
