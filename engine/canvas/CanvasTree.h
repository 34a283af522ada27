#pragma once
#include "engine/canvas/CanvasHits.h"
#include "engine/canvas/CanvasNode.h"
#include "engine/draw/CanvasPicture.h"

namespace engine {

/// All that is seen of one root canvas, flat and in drawing order, so that a frame costs one walk along an array and
/// rewrites only what has changed.
struct CanvasTree {
    /// What a canvas, group, mask or clip means to all below it. Outer ones stand before inner ones.
    struct Scope {
        int parent = -1;
        SceneObject* object = nullptr;
        Canvas* canvas = nullptr;  // the nearest
        AlphaGroup* group = nullptr;
        RectClip* clip = nullptr;
        int mask = -1;  // its own

        // Worked out before each drawing.
        float alpha = 1;
        int layer = 0, order = 0, clipPlace = -1;
        std::array<int, CanvasBatch::maskCount> masks{-1, -1, -1};
        friend bool operator==(const Scope& a, const Scope& b) {
            return std::tie(a.parent, a.object, a.canvas, a.group, a.clip, a.mask) ==
                   std::tie(b.parent, b.object, b.canvas, b.group, b.clip, b.mask);
        }
    };
    struct Item {
        Graphic* graphic = nullptr;
        SceneObject* object = nullptr;
        int scope = 0;
        int mask = -1;        // it is the shape of this mask
        bool hidden = false;  // a mask that doesn't show itself

        // Where its triangles stand, and from what they were written. They keep their room as long as it is on this
        // canvas, whatever comes and goes around it. What isn't seen uses none of it.
        uint32_t first = 0, room = 0, used = 0;
        uint32_t placement = 0;
        float alpha = 1;
        bool written = false;
        Rect own, around;      // all its points, as the graphic has them and on the canvas
        bool outside = false;  // of what its clip shows: a long list costs what is seen of it
        // How it was drawn last.
        int layer = 0, order = 0;
        uint8_t picture = 0;  // its place among the pictures of its batch
        uint32_t batch = 0;
        const TextureData* texture = nullptr;
        const MaterialState* material = nullptr;
        friend bool operator==(const Item& a, const Item& b) {
            return std::tie(a.graphic, a.object, a.scope, a.mask, a.hidden) ==
                   std::tie(b.graphic, b.object, b.scope, b.mask, b.hidden);
        }
    };

    explicit CanvasTree(Canvas& root) : root(root) {}
    Canvas& root;
    CanvasPicture picture;
    std::vector<Scope> scopes;
    std::vector<Item> items;        // in tree order
    std::vector<uint32_t> drawing;  // places in `items`, in drawing order
    std::vector<uint32_t> moving;   // those whose material reads the time
    bool ordered = false, batched = false, placed = false;
    Matrix toRoot;  // from the world

    /// Follows changes of the scene's tree.
    void Flatten();
    void Update(bool moved);
    void AddHits(Vec2 screen, std::vector<CanvasHit>& hits);

    static bool somethingStale;
    /// Of all enabled root canvases, in tree order; flattened anew where the scene has changed.
    static const std::vector<CanvasTree*>& All();
    static void Enter(Canvas* canvas);
    static void Leave(Canvas* canvas);

private:
    void Collect(SceneObject& object, int scope, std::vector<Scope>& scopes, std::vector<Item>& items, int& masks);
    void UpdateScopes(const Matrix& toRoot);
    void Write(Item& item);
    bool IsOutside(const Item& item) const;
    void Order();
    void MakeBatches();

    struct Room {
        uint32_t first, size;
    };
    std::vector<Room> spare;  // left by what is gone
    void TakeRoom(Item& item, uint32_t size);
    void LeaveRoom(Item& item);
    /// After many have gone: everything finds a new room.
    void Tidy();
};

}  // namespace engine
