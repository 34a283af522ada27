#include "engine/canvas/Layouts.h"

#include "engine/canvas/CanvasNode.h"
#include "engine/scene/Scenes.h"

namespace engine {

namespace {

struct Signer {
    uint64_t sum = 0xcbf29ce484222325;
    template <class T>
    Signer& operator<<(const T& value) {
        uint64_t bits = 0;
        static_assert(sizeof value <= 8);
        std::memcpy(&bits, &value, sizeof value);
        sum = (sum ^ bits) * 0x9e3779b97f4a7c15;
        sum ^= sum >> 29;
        return *this;
    }
    Signer& operator<<(Vec2 value) { return *this << value.x << value.y; }
};

std::vector<Arranger*>& Arrangers() {
    static auto& all = *new std::vector<Arranger*>;
    return all;
}

int Depth(const SceneObject* object) {
    int depth = 0;
    for (; object; object = object->Parent()) ++depth;
    return depth;
}

/// Another number when the object's text or picture has changed.
uint32_t LooksOf(const SceneObject& object) {
    const CanvasNode* node = object.canvasNode;
    return node && !node->graphics.empty() ? node->graphics.front()->Revision() : 0;
}

bool Near(Vec2 a, Vec2 b) { return std::abs(a.x - b.x) < 0.001f && std::abs(a.y - b.y) < 0.001f; }

}  // namespace

// --- when ---

void LayoutWish::OnEnabled() { CanvasNode::Put(this, &CanvasNode::wish); }
void LayoutWish::OnDisabled() { CanvasNode::Take(this, &CanvasNode::wish); }

void Arranger::OnEnabled() {
    CanvasNode::Put(this, &CanvasNode::arranger);
    Arrangers().push_back(this);
    Refresh();
}

void Arranger::OnDisabled() {
    CanvasNode::Take(this, &CanvasNode::arranger);
    std::erase(Arrangers(), this);
}

void Arranger::ArrangeAll() {
    static auto& inOrder = *new std::vector<Arranger*>;
    static uint64_t scene = ~0ull;
    static uint32_t nodes = 0;
    for (int pass = 0; pass < 10; ++pass) {
        if (scene != Scenes::Version() || nodes != CanvasNode::changes) {
            scene = Scenes::Version(), nodes = CanvasNode::changes;
            inOrder = Arrangers();
            std::stable_sort(inOrder.begin(), inOrder.end(),
                             [](Arranger* a, Arranger* b) { return Depth(a->Owner()) > Depth(b->Owner()); });
        }
        bool changed = false;
        for (size_t i = 0; i < inOrder.size() && scene == Scenes::Version(); ++i) {
            Arranger& arranger = *inOrder[i];
            if (arranger.seen == arranger.Signature()) continue;
            Guarded("layout of " + arranger.Owner()->Name(), [&] { arranger.Arrange(); });
            arranger.seen = arranger.Signature();
            ++arranger.revision;
            changed = true;
        }
        if (!changed && scene == Scenes::Version()) return;
    }
}

// --- what things would like to measure ---

Vec2 Arranger::PreferredSize(const SceneObject& object, float width) {
    Vec2 size(-1, -1);
    if (const auto* layout = object.Get<Layout>()) {
        size = layout->Preferred();
    } else if (const auto* text = object.Get<Text>()) {
        size.x = text->PreferredWidth();
        size.y = text->PreferredHeight(width >= 0 ? width : size.x + 1);
    } else if (const auto* graphic = object.Get<Graphic>()) {
        size = graphic->Preferred();
    }
    if (const auto* wish = object.Get<LayoutWish>()) {
        if (wish->preferred.x >= 0) size.x = wish->preferred.x;
        if (wish->preferred.y >= 0) size.y = wish->preferred.y;
        size = {std::max(size.x, wish->least.x), std::max(size.y, wish->least.y)};
    }
    const Vec2 now = object.Size();
    return {size.x < 0 ? now.x : size.x, size.y < 0 ? now.y : size.y};
}

// --- layouts ---

std::vector<SceneObject*> Layout::Placed() const {
    std::vector<SceneObject*> placed;
    for (SceneObject* child : Owner()->Children()) {
        if (!child->ActiveSelf()) continue;
        const auto* wish = child->Get<LayoutWish>();
        if (!wish || !wish->ignored) placed.push_back(child);
    }
    return placed;
}

uint64_t Layout::Signature() const {
    Signer sign;
    sign << Owner()->Size();
    for (const SceneObject* child : Owner()->Children()) {
        if (!child->Active()) continue;
        sign << child->Id() << child->Size() << child->AnchoredPosition() << LooksOf(*child);
        if (const CanvasNode* node = child->canvasNode) {
            if (node->arranger) sign << node->arranger->Revision();
            if (const LayoutWish* wish = node->wish)
                sign << wish->ignored << wish->least << wish->preferred << wish->share;
        }
    }
    return sign.sum;
}

void Layout::Arrange() {
    for (SceneObject* child : std::vector(Owner()->Children()))  // who hears of its new size may change the row
        if (child->ActiveSelf())
            for (Arranger* inner : child->GetAll<Arranger>()) inner->Arrange();
    if (fitWidth || fitHeight) {
        const Vec2 wanted = Preferred(), now = Owner()->Size();
        const Vec2 size(fitWidth ? wanted.x : now.x, fitHeight ? wanted.y : now.y);
        if (!Near(size, now)) Owner()->SetSize(size);
    }
    PlaceChildren();
}

void Layout::Put(SceneObject& child, Vec2 from, Vec2 size) const {
    const Vec2 corner(0, 1);
    if (!(child.AnchorMin() == corner) || !(child.AnchorMax() == corner)) child.SetAnchors(corner);
    if (!Near(child.Size(), size)) child.SetSize(size);
    const Vec2 at(from.x + child.Pivot().x * size.x, -from.y - (1 - child.Pivot().y) * size.y);
    if (!Near(child.AnchoredPosition(), at)) child.SetAnchoredPosition(at);
}

Vec2 Layout::Start(Vec2 content) const {
    const Vec2 room = Owner()->Size() - Vec2(padding.x + padding.z, padding.y + padding.w) - content;
    const int place = int(corner);
    return {padding.x + room.x * float(place % 3) / 2, padding.w + room.y * float(place / 3) / 2};
}

// --- rows and columns ---

namespace {

/// One direction of a vector, so that rows and columns share their rules.
struct Axis {
    float Vec2::*along;
    float operator()(Vec2 of) const { return of.*along; }
};
constexpr Axis across{&Vec2::x}, down{&Vec2::y};

}  // namespace

Vec2 RowLayout::Preferred() const {
    Vec2 sum;
    const auto placed = Placed();
    const float inner = Owner()->Size().x - padding.x - padding.z;
    for (const SceneObject* child : placed) {
        const Vec2 wanted = PreferredSize(*child, vertical && sizeWidth && spreadWidth ? inner
                                                  : sizeWidth                          ? -1
                                                                                       : child->Size().x),
                   now = child->Size();
        const Vec2 size(sizeWidth ? wanted.x : now.x, sizeHeight ? wanted.y : now.y);
        if (vertical)
            sum = {std::max(sum.x, size.x), sum.y + size.y};
        else
            sum = {sum.x + size.x, std::max(sum.y, size.y)};
    }
    (vertical ? sum.y : sum.x) += spacing * float(std::max<size_t>(placed.size(), 1) - 1);
    return sum + Vec2(padding.x + padding.z, padding.y + padding.w);
}

void RowLayout::PlaceChildren() {
    std::vector<SceneObject*> placed = Placed();
    if (placed.empty()) return;
    if (reversed) std::reverse(placed.begin(), placed.end());
    const Vec2 inner = Owner()->Size() - Vec2(padding.x + padding.z, padding.y + padding.w);
    const Axis main = vertical ? down : across, side = vertical ? across : down;
    const bool sizeMain = vertical ? sizeHeight : sizeWidth, sizeSide = vertical ? sizeWidth : sizeHeight;
    const bool spreadMain = vertical ? spreadHeight : spreadWidth, spreadSide = vertical ? spreadWidth : spreadHeight;

    struct Cell {
        Vec2 size, least;
        float share = 0, slot = 0;
    };
    std::vector<Cell> cells;
    float total = spacing * float(placed.size() - 1), squeezable = 0, shares = 0;
    for (const SceneObject* child : placed) {
        Cell& cell = cells.emplace_back();
        const auto* wish = child->Get<LayoutWish>();
        const bool fullWidth = vertical && sizeWidth && spreadWidth;
        const Vec2 wanted = PreferredSize(*child, fullWidth   ? inner.x
                                                  : sizeWidth ? -1
                                                              : child->Size().x),
                   now = child->Size();
        cell.size = {sizeWidth ? wanted.x : now.x, sizeHeight ? wanted.y : now.y};
        cell.least = wish ? wish->least : Vec2();
        if (sizeSide) cell.size.*side.along = spreadSide ? side(inner) : std::min(side(cell.size), side(inner));
        const float share = wish ? main(wish->share) : -1;
        cell.share = share >= 0 ? share : spreadMain ? 1 : 0;
        shares += cell.share;
        total += main(cell.size);
        squeezable += std::max(0.f, main(cell.size) - std::max(0.f, main(cell.least)));
    }
    const float left = main(inner) - total;
    const float squeeze = left < 0 && sizeMain && squeezable > 0 ? std::min(1.f, -left / squeezable) : 0;
    float used = spacing * float(placed.size() - 1);
    for (Cell& cell : cells) {
        float& length = cell.size.*main.along;
        length -= std::max(0.f, length - std::max(0.f, main(cell.least))) * squeeze;
        const float extra = left > 0 && shares > 0 ? left * cell.share / shares : 0;
        cell.slot = length + extra;
        if (sizeMain) length = cell.slot;
        used += cell.slot;
    }
    const Vec2 start = Start(vertical ? Vec2(0, used) : Vec2(used, 0));
    const float alignMain = float(vertical ? int(corner) / 3 : int(corner) % 3) / 2,
                alignSide = float(vertical ? int(corner) % 3 : int(corner) / 3) / 2;
    float at = main(start);
    for (size_t i = 0; i < placed.size(); ++i) {
        Vec2 from;
        from.*main.along = at + (cells[i].slot - main(cells[i].size)) * alignMain;
        from.*side.along = (vertical ? padding.x : padding.w) + (side(inner) - side(cells[i].size)) * alignSide;
        Put(*placed[i], from, cells[i].size);
        at += cells[i].slot + spacing;
    }
}

// --- grids ---

std::pair<int, int> GridLayout::Counts(int cells) const {
    const auto others = [&](int fixed) { return (cells + fixed - 1) / fixed; };
    if (columns > 0) return {columns, others(columns)};
    if (rows > 0) return {others(rows), rows};
    const Vec2 inner = Owner()->Size() - Vec2(padding.x + padding.z, padding.y + padding.w);
    const Axis main = downFirst ? down : across;
    const float step = main(cell) + main(spacing);
    const int fit = step > 0 ? std::clamp(int((main(inner) + main(spacing) + 0.01f) / step), 1, std::max(cells, 1))
                             : std::max(cells, 1);
    return downFirst ? std::pair(others(fit), fit) : std::pair(fit, others(fit));
}

Vec2 GridLayout::Preferred() const {
    const int count = int(Placed().size());
    const auto [wide, high] = Counts(count);
    const auto length = [](int cells, float cell, float space) {
        return cells > 0 ? float(cells) * (cell + space) - space : 0;
    };
    return {padding.x + padding.z + length(std::min(wide, count), cell.x, spacing.x),
            padding.y + padding.w + length(std::min(high, count), cell.y, spacing.y)};
}

void GridLayout::PlaceChildren() {
    const auto placed = Placed();
    const auto [wide, high] = Counts(int(placed.size()));
    const Vec2 start = Start(Preferred() - Vec2(padding.x + padding.z, padding.y + padding.w));
    for (int i = 0; i < int(placed.size()); ++i) {
        const int column = downFirst ? i / high : i % wide, row = downFirst ? i % high : i / wide;
        Put(*placed[size_t(i)], start + Vec2(float(column), float(row)) * (cell + spacing), cell);
    }
}

// --- single objects ---

uint64_t FitContent::Signature() const { return (Signer() << Owner()->Size() << LooksOf(*Owner())).sum; }

void FitContent::Arrange() {
    const Vec2 now = Owner()->Size();
    Vec2 size = PreferredSize(*Owner(), width ? -1 : now.x);
    if (width && most > 0 && size.x > most) size = PreferredSize(*Owner(), most), size.x = most;
    size = {width ? size.x : now.x, height ? size.y : now.y};
    if (!Near(size, now)) Owner()->SetSize(size);
}

uint64_t KeepAspect::Signature() const {
    Signer sign;
    sign << Owner()->Size();
    if (Owner()->Parent()) sign << Owner()->Parent()->Size();
    return sign.sum;
}

void KeepAspect::Arrange() {
    if (ratio <= 0) return;
    Vec2 size = Owner()->Size();
    if (by == By::Width) {
        size.y = size.x / ratio;
    } else if (by == By::Height) {
        size.x = size.y * ratio;
    } else if (const SceneObject* parent = Owner()->Parent()) {
        const Vec2 room = parent->Size();
        const bool wider = room.x > room.y * ratio;
        size = wider == (by == By::FitInside) ? Vec2(room.y * ratio, room.y) : Vec2(room.x, room.x / ratio);
        Owner()->SetAnchors({0.5f, 0.5f});
        Owner()->SetAnchoredPosition((Owner()->Pivot() - Vec2(0.5f, 0.5f)) * size);
    }
    if (!Near(size, Owner()->Size())) Owner()->SetSize(size);
}

}  // namespace engine
