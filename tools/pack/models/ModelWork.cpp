/*
 * Turns a model that has been read into an XML tree and one stored mesh for each part that has
 * triangles. The constructor walks the parts once and fills `pieces`, which point into this
 * object's own `model` and so last no longer than it does. The tree names the meshes and
 * materials, and Mesh works out the bytes behind such a name when they are first asked for. The
 * order of materials in the tree has to match the order of parts in the stored mesh.
 */
#include "tools/pack/models/ModelWork.h"

#include "engine/assets/MeshFormat.h"

namespace {

constexpr const char* usualLook = "Lit";

/// Which materials the triangles of a shape need, in the model's order.
std::vector<int> LooksOf(const Shape& shape) {
    // The set sorts and drops repeats: triangles with looks 2, 0, 2 give 0, 2. Materials and Store
    // both go through here, which is what keeps a mesh part and its material at the same index.
    std::set<int> looks;
    for (const ShapeTriangle& triangle : shape.triangles) looks.insert(triangle.look);
    return {looks.begin(), looks.end()};
}

std::string Numbers(Vec3 v) {
    // Four decimals. Adding 0.f turns a negative zero, as -0.00001 would leave, into a plain one,
    // since Write compares the text with "0 0 0".
    const auto rounded = [](float number) { return ToText(std::round(number * 10000) / 10000 + 0.f); };
    return rounded(v.x) + " " + rounded(v.y) + " " + rounded(v.z);
}

// Parts outside 0 to 1 are clamped first, so the cast can't wrap around; 0.5 becomes 128.
uint8_t Byte(float part) { return uint8_t(std::lround(Clamp01(part) * 255)); }

}  // namespace

ModelWork::ModelWork(std::string modelName, Model read) : name(std::move(modelName)), model(std::move(read)) {
    FindPieces(model.whole, "Mesh/" + name, {});
}

void ModelWork::FindPieces(const ModelPart& part, const std::string& mesh, const ShapePlace& place) {
    // A part without triangles gets no piece, but the search still goes on through its inner
    // parts.
    if (!part.shape.triangles.empty()) {
        pieces.push_back(std::make_unique<Piece>());
        pieces.back()->mesh = mesh, pieces.back()->part = &part, pieces.back()->place = place;
    }
    // Places add up on the way down, so a piece's place is relative to the whole model, while
    // ModelPart::place is relative to the part above. Names add up too: "Hand" within "Arm" ends
    // in "-Arm-Hand".
    for (const ModelPart& inner : part.parts)
        FindPieces(inner, mesh + "-" + inner.name,
                   {place.Point(inner.place.at), place.turn * inner.place.turn, Vec3::One()});
}

// Compares addresses, so `part` has to be one of this model's own and not a copy. Null means that
// the part has no triangles.
const ModelWork::Piece* ModelWork::PieceOf(const ModelPart& part) const {
    for (const auto& piece : pieces)
        if (piece->part == &part) return piece.get();
    return nullptr;
}

std::vector<std::string> ModelWork::Materials(const ModelPart& part) const {
    std::vector<std::string> materials;
    for (const int look : LooksOf(part.shape))
        materials.push_back(model.looks[size_t(look)].empty() ? usualLook : model.looks[size_t(look)]);
    return materials;
}

std::pair<Vec3, Vec3> ModelWork::Bounds() const {
    Shape all;
    for (const auto& piece : pieces) all.Append(piece->part->shape.Placed(piece->place));
    return all.Bounds();
}

std::string ModelWork::Tree(const std::string& style) const {
    // "Street/Gate" gives "Gate". Without a slash rfind answers npos, which plus one is 0, and the
    // whole name stays.
    const std::string shortName = name.substr(name.rfind('/') + 1);
    std::string xml;
    const std::string kind = PieceOf(model.whole) ? "MeshRenderer" : "Object";
    if (style.empty())
        Write(model.whole, "", Format("{0} name=\"{1}\"", kind, shortName), false, xml);
    else
        Write(model.whole, "", Format("Model style=\"{0}\" is=\"{1}\" name=\"{2}\"", style, kind, shortName), true,
              xml);
    return xml;
}

// Writes one part and, by recursion, those inside it. `head` is the tag's name with its first
// attributes, and `style` puts names with defaults in braces where a plain template has fixed
// values.
void ModelWork::Write(const ModelPart& part, const std::string& indent, const std::string& head, bool style,
                      std::string& xml) const {
    xml += indent + "<" + head;
    if (const Piece* piece = PieceOf(part)) {
        xml += Format(" mesh=\"{0}\"", piece->mesh);
        const std::vector<std::string> materials = Materials(part);
        if (materials != std::vector<std::string>{usualLook}) xml += Format(" materials=\"{0}\"", Join(materials, "|"));
        // Whoever places the model gives its parts one colour, but for those that have their own.
        const std::string& dye = DyeOf(part);
        // A part with a dye of its own gets a name of its own, such as "Arm.color". The others
        // share one: "+color" if the whole model has a mesh itself, else "color".
        const std::string given = !part.dye.empty() ? part.name + ".color" : PieceOf(model.whole) ? "+color" : "color";
        if (!dye.empty())
            xml += " color=\"" + (style && &part != &model.whole ? "{" + given + ":" + dye + "}" : dye) + "\"";
        if (!part.casts) xml += " castsShadow=\"false\"";
    }
    if (!(part.place.at == Vec3())) xml += Format(" position=\"{0}\"", Numbers(part.place.at));
    const std::string turn = Numbers(part.place.turn.EulerAngles());
    if (style && &part != &model.whole)  // a scene may turn a part or leave it out
        xml += " rotation=\"{" + part.name + ".rotation:" + turn + "}\" active=\"{" + part.name + ".active:true}\"";
    else if (turn != "0 0 0")
        xml += Format(" rotation=\"{0}\"", turn);
    const bool contact = &part == &model.whole && model.contact > 0;
    const bool slot = style && part.slot;
    // With nothing to put inside, the element closes at once.
    if (part.parts.empty() && !contact && !slot) {
        xml += "/>\n";
        return;
    }
    xml += ">\n";
    if (contact) {
        Vec2 size = model.contactSize;
        if (size == Vec2() && pieces.size() > 1) {  // it only knows the mesh on its own object
            const auto [low, high] = Bounds();
            // The fade is taken off the extent, as it comes on top again: from -1 to 1 with a
            // contact of 0.2 leaves 1.8. The lower limit keeps the size above zero for models
            // thinner than their fade.
            size = {std::max(high.x - low.x - model.contact, 0.02f), std::max(high.z - low.z - model.contact, 0.02f)};
        }
        const std::string around = size == Vec2()
                                       ? ""
                                       : Format(" size=\"{0} {1}\"", ToText(std::round(size.x * 1000) / 1000),
                                                ToText(std::round(size.y * 1000) / 1000));
        xml += Format("{0}  <with class=\"ContactShade\" blur=\"{1}\"{2}/>\n", indent, model.contact, around);
    }
    for (const ModelPart& inner : part.parts)
        Write(inner, indent + "  ", Format("{0} name=\"{1}\"", PieceOf(inner) ? "MeshRenderer" : "Object", inner.name),
              style, xml);
    if (slot) xml += indent + "  <Children/>\n";
    // The closing tag is the first word of `head`.
    xml += indent + "</" + head.substr(0, head.find(' ')) + ">\n";
}

const std::string& ModelWork::Mesh(size_t index) const {
    const Piece& piece = *pieces.at(index);
    // Other threads that ask for the same piece wait here until its bytes are there. If Store
    // throws, the flag stays unset and the next call tries again.
    std::call_once(piece.made, [&] { piece.bytes = Store(piece); });
    return piece.bytes;
}

std::string ModelWork::Store(const Piece& piece) const {
    Shape shape = piece.part->shape, around;
    ShadeSettings settings = model.shade;
    // A part that moves by itself is shaded by its own shape alone and without the ground, as
    // neither neighbours nor ground stay where they are.
    if (piece.part->apart) {
        settings.ground = false;
        ShadeCorners(shape, shape, settings);
    } else {
        // The others are shaded together in the model's space, the piece itself included. Only
        // `open` is taken back, point by point, so the stored mesh keeps its own space; this
        // relies on Placed keeping the points' order.
        for (const auto& other : pieces)
            if (!other->part->apart) around.Append(other->part->shape.Placed(other->place));
        Shape placed = shape.Placed(piece.place);
        ShadeCorners(placed, around, settings);
        for (size_t i = 0; i < shape.points.size(); ++i) shape.points[i].open = placed.points[i].open;
    }

    StoredMesh mesh;
    mesh.closed = !shape.thin;
    // From a point of the shape to its stored vertex, -1 until a triangle first uses it. It spans
    // the looks, so a point that two of them share is stored once.
    std::vector<int> places(shape.points.size(), -1);  // points that no triangle uses are left out
    for (const int look : LooksOf(shape)) {
        std::vector<int>& part = mesh.parts.emplace_back();
        // Recipes lay one thing onto another: from the last to the first, what is covered isn't painted. Clear ones
        // keep their order, as each shows what lies behind it.
        std::vector<const ShapeTriangle*> drawn;
        for (const ShapeTriangle& triangle : shape.triangles)
            if (triangle.look == look) drawn.push_back(&triangle);
        if (look == 0) std::reverse(drawn.begin(), drawn.end());
        for (const ShapeTriangle* triangle : drawn) {
            for (const int corner : triangle->corner) {
                int& at = places[size_t(corner)];
                if (at < 0) {
                    const ShapePoint& point = shape.points[size_t(corner)];
                    at = int(mesh.vertices.size());
                    mesh.vertices.push_back(point.at);
                    mesh.normals.push_back(point.normal);
                    mesh.colours.push_back(
                        {Byte(point.colour.r), Byte(point.colour.g), Byte(point.colour.b), Byte(point.colour.a)});
                    // `open` comes from the shading above, the other three from the recipe's
                    // paint.
                    mesh.finishes.push_back({Byte(point.open), Byte(point.gloss), Byte(point.glow), Byte(point.dye)});
                }
                part.push_back(at);
            }
        }
    }
    return StoreMesh(mesh);
}
