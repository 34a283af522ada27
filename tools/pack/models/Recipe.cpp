/*
 * Builds a model from an XML recipe and the recipes that it uses. Children walks an element's
 * children and hands them to AddPart, which makes a part with its own space, or to AddPiece, which
 * adds triangles to the part around it; both come back to Children for what stands inside. Paint
 * goes down by value, so an element can't change its neighbours, and finished shapes come up.
 * Gradients wait until an element's content is complete, because they may depend on its height.
 */
#include "tools/pack/models/Recipe.h"

#include "engine/base/FieldText.h"
#include "tools/pack/models/RayTree.h"
#include "tools/pack/models/RecipeElement.h"
#include "tools/pack/models/RecipeShapes.h"

namespace {

constexpr size_t mostTriangles = 60'000;
// The depth counts nested calls of Children, through used models too.
constexpr int mostCopies = 400, deepest = 24;

// A colour, and whether the renderer's own colour dyes it: 1 for "own" and its shades, else 0.
struct Tone {
    Color colour;
    float dye = 0;
};

/// How the shapes of an element look; what an element doesn't say it takes from the one around it.
struct Paint {
    float gloss, fine, glow = 0, alpha = 1, shade = 1;
    Tone tone{};
    // `look` is an index into the model's looks, 0 being the usual one. `blend` is the number of
    // the gradient that the points wait for, 0 for none.
    int look = 0, blend = 0;
    std::map<std::string, std::string, std::less<>> swaps{};  // colours that a model is used with instead of its own
};

/// Points with this `blend` go from one colour to the other by their height.
struct Gradient {
    Tone low, high;
    int blend = 0;
    // The heights where the change starts and ends; without them the lowest and highest point with
    // this `blend` count.
    std::optional<Vec2> between;

    void Apply(Shape& shape) const {
        if (blend == 0) return;
        // Inside out at first, so the first point found sets both ends.
        Vec2 range = between.value_or(Vec2(1e9f, -1e9f));
        if (!between)
            for (const ShapePoint& point : shape.points)
                if (point.blend == blend) range = {std::min(range.x, point.at.y), std::max(range.y, point.at.y)};
        for (ShapePoint& point : shape.points) {
            if (point.blend != blend) continue;
            // Eased at both ends: between 0 and 2, a height of 0.5 gives t 0.25 and a smooth of
            // about 0.16. The least range keeps a flat shape from dividing by zero; it gets the
            // low colour.
            const float t = Clamp01((point.at.y - range.x) / std::max(range.y - range.x, 1e-6f)),
                        smooth = t * t * (3 - 2 * t);
            point.colour = Lerp(low.colour, high.colour, smooth).WithAlpha(point.colour.a);
            point.dye = Lerp(low.dye, high.dye, smooth);
        }
    }
};

// Holds references to the arguments of ReadRecipe and is used for one model only, as the numbers
// of its gradients and its open files belong to that.
class Builder {
public:
    Builder(Model& model, const ModelStyle& style, const FindRecipe& find) : model(model), style(style), find(find) {}

    void Read(const std::string& file) {
        const XmlSource& source = Open(file);
        const pugi::xml_node root = source.document.document_element();
        RecipeElement element(source, root);
        if (element.Kind() != "Model") element.Fail("a recipe is a Model");
        model.shade = {element.Number("reach", style.reach), element.Flag("ground", true)};
        // The model keeps the colour's text, not its name, so nobody has to look it up again.
        if (element.Has("dye")) model.dye = *ColourOf(element, element.Text("dye"));
        model.view = element.Number("view", model.view);
        // The first number is the fade, the other two the size that it lies around.
        if (const auto contact = element.Points("contact", 1, 3); !contact.empty())
            model.contact = contact[0][0], model.contactSize = {contact[0][1], contact[0][2]};
        model.whole.casts = element.Flag("casts", true);
        // The outermost paint: gloss and fineness come from the style, the rest from Paint's
        // defaults.
        const auto [paint, gradient] = Paints(element, {style.gloss, style.fine});
        element.Finish();
        Children(source, root, paint, model.whole);
        gradient.Apply(model.whole.shape);
        // Last, when the shapes of the whole tree of parts are complete.
        Tidy(model.whole);
    }

private:
    // Reads a file once and keeps it as long as the Builder lives, as nodes still in use belong to
    // its document. Its digest joins the key on that first reading, so a model used ten times
    // counts once.
    const XmlSource& Open(const std::string& file) {
        auto& source = sources[file];
        if (!source) {
            source = std::make_unique<XmlSource>(file);
            model.key += Digest(source->text);
        }
        return *source;
    }

    // Callers use the result without a check, so they rely on Fail not coming back.
    const std::string* ColourOf(const RecipeElement& element, const std::string& name) const {
        const std::string* text = style.Find(name);
        if (!text) element.Fail(Format("there is no colour \"{0}\"", name));
        return text;
    }
    Tone ToneOf(const RecipeElement& element, std::string name, const Paint& around) const {
        // Swapped before anything else looks at the name, so a colour exchanged for "own" is dyed
        // as well. One lookup is enough, as Paints has already followed the outer swaps.
        if (const auto other = around.swaps.find(name); other != around.swaps.end()) name = other->second;
        Tone tone{{}, StartsWith(name, "own") ? 1.f : 0.f};  // "own" and its shades are dyed by the renderer
        if (!ReadField(*ColourOf(element, name), tone.colour))
            element.Fail(Format("the colour \"{0}\" is damaged", name));
        return tone;
    }

    // What an element says about its looks, on top of `around`. Its colours are looked up with the
    // swaps of `around`: a swap acts on what stands inside the element, not on the element's own
    // colour.
    std::pair<Paint, Gradient> Paints(RecipeElement& element, const Paint& around) {
        Paint paint = around;
        paint.gloss = element.Number("gloss", around.gloss);
        paint.glow = element.Number("glow", around.glow);
        paint.alpha = element.Number("alpha", around.alpha);
        paint.shade = element.Number("shade", around.shade);
        // Multiplies on the way in, unlike the values above, which replace: 2 within 2 is 4, and
        // another 2 within that stops at 6.
        paint.fine = std::clamp(element.Number("fine", 1) * around.fine, 0.2f, 6.f);
        if (element.Has("look")) paint.look = Look(element.Text("look"));
        for (const std::string& swap : Split(element.Text("swap"), ',', false)) {
            const auto names = Split(Trim(swap), '=');
            if (names.size() != 2) element.Fail(Format("swap: \"{0}\" is no pair of colours", swap));
            const auto outer = around.swaps.find(names[1]);
            // Follows the outer swap right away: with "red=blue" outside, "cream=red" is kept as
            // cream to blue. For the same name the inner swap wins.
            paint.swaps.insert_or_assign(names[0], outer != around.swaps.end() ? outer->second : names[1]);
        }
        Gradient gradient;
        const auto names = Split(element.Text("colour"), ' ', false);
        if (names.size() > 2) element.Fail("a colour goes into one other");
        if (!names.empty()) {
            paint.tone = ToneOf(element, names[0], around);
            // Each gradient gets a new number, so one further out leaves these points alone. A
            // single colour sets 0 and leaves an outer gradient too; an element that names no
            // colour keeps the inherited number and takes part in it.
            paint.blend = names.size() > 1 ? ++blends : 0;
            if (paint.blend) gradient = {paint.tone, ToneOf(element, names[1], around), paint.blend, {}};
        }
        if (const auto range = element.Points("between", 2, 2); !range.empty())
            gradient.between = Vec2(range[0][0], range[0][1]);
        return {paint, gradient};
    }

    // The index of a material, added when it is new. Indices already given to triangles stay
    // valid, since names are only appended.
    int Look(const std::string& name) {
        const auto found = std::find(model.looks.begin(), model.looks.end(), name);
        if (found == model.looks.end()) return model.looks.push_back(name), int(model.looks.size()) - 1;
        return int(found - model.looks.begin());
    }

    void Children(const XmlSource& source, pugi::xml_node node, const Paint& paint, ModelPart& into) {
        // Also what ends a model that uses itself, as AddModel comes through here each time.
        if (++depth > deepest) source.Fail(node.offset_debug(), "stands inside itself, or too deep");
        for (const pugi::xml_node child : node.children())
            if (child.type() == pugi::node_element) {
                if (std::string_view(child.name()) == "Part")
                    AddPart(source, child, paint, into);
                else
                    AddPiece(source, child, paint, into);
            }
        --depth;
    }

    void AddPart(const XmlSource& source, pugi::xml_node node, const Paint& around, ModelPart& into) {
        RecipeElement element(source, node);
        ModelPart part;
        part.name = element.Text("name");
        if (part.name.empty()) element.Fail("a part needs a name");
        part.place = {element.Vector("at", {}), Quat::Euler(element.Vector("turn", {})), Vec3::One()};
        // `apart`, `casts` and `dye` fall back to those of `into`; `slot` has to be said on the
        // part itself. An empty dye leaves the choice to the model's.
        part.apart = element.Flag("apart", into.apart);
        part.casts = element.Flag("casts", into.casts);
        part.slot = element.Flag("slot");
        part.dye = element.Has("dye") ? *ColourOf(element, element.Text("dye")) : into.dye;
        const auto [paint, gradient] = Paints(element, around);
        element.Finish();
        // The shape stays in the part's own space. `place` is only stored, so that the part can
        // turn about its origin later.
        Children(source, node, paint, part);
        gradient.Apply(part.shape);
        into.parts.push_back(std::move(part));
    }

    /// A shape, a group of them or another model, with its copies.
    void AddPiece(const XmlSource& source, pugi::xml_node node, const Paint& around, ModelPart& into) {
        RecipeElement element(source, node);
        const bool group = element.Kind() == "Group", use = element.Kind() == "Use", mark = element.Kind() == "Mark";
        const auto [paint, gradient] = Paints(element, around);
        const std::string model = use ? element.Text("model") : "";
        const std::optional<float> lift = mark ? std::optional(element.Number("lift", 0.006f)) : std::nullopt;
        // Content is gathered here on its own first, so that the gradient and the bend below touch
        // nothing that `into` already has.
        ModelPart piece;
        if (!group && !use) piece.shape = PaintedShape(element, paint, around);
        const ShapeBend bend = ReadBend(element);
        const std::vector<std::vector<ShapePlace>> copies = ReadCopies(element, mostCopies);
        element.Finish();

        if (group) Children(source, node, paint, piece);
        if (use) AddModel(element, model, paint, piece);
        // Heights are measured on the upright shape, before it is bent and copied. The other way
        // round, a copy standing higher would get other colours than the first.
        gradient.Apply(piece.shape);
        bend.Apply(piece.shape);
        PlaceShape(element, piece.shape, copies, lift, into.shape);
        // Parts keep their own space, so they are moved by place alone, which has room for a
        // position and a turn but not for several copies or a mirror image.
        for (ModelPart& part : piece.parts) {
            const bool once =
                copies.size() == 1 && std::all_of(copies[0].begin(), copies[0].end(),
                                                  [](const ShapePlace& step) { return step.scale == Vec3::One(); });
            if (!once) element.Fail(Format("the part \"{0}\" can't be repeated, mirrored or scaled", part.name));
            // Steps apply in order, each to the outcome of those before it, so the later turn
            // stands on the left.
            for (const ShapePlace& step : copies[0])
                part.place.at = step.Point(part.place.at), part.place.turn = step.turn * part.place.turn;
            into.parts.push_back(std::move(part));
        }
    }

    // Of the used recipe's root only the paint counts, on top of that of the element that uses it;
    // view, contact, dye and shade remain those of the model being built. Its parts and triangles
    // land in `into` as if they had been written there.
    void AddModel(const RecipeElement& element, const std::string& name, const Paint& paint, ModelPart& into) {
        const std::string file = find(name);
        if (file.empty()) element.Fail(Format("there is no model \"{0}\"", name));
        const XmlSource& source = Open(file);
        const pugi::xml_node root = source.document.document_element();
        RecipeElement whole(source, root);
        const auto [ownPaint, gradient] = Paints(whole, paint);
        Children(source, root, ownPaint, into);
        gradient.Apply(into.shape);
    }

    Shape PaintedShape(RecipeElement& element, const Paint& paint, const Paint& around) {
        std::optional<Tone> second, front;  // of a frame's inside; of what looks forward
        if (element.Has("lining")) second = ToneOf(element, element.Text("lining"), around);
        if (element.Has("front")) front = ToneOf(element, element.Text("front"), around);
        Shape shape;
        try {
            shape = MakeRecipeShape(element, {paint.fine, style.round});
        } catch (const ShapeFault& fault) {
            // A ShapeFault knows nothing of the recipe; the element adds where it happened.
            element.Fail(fault.what());
        }
        for (ShapePoint& point : shape.points) {
            // Points marked `second` take the lining, if there is one, and no `blend`, so that a
            // gradient doesn't paint over it.
            const bool inside = point.second && second;
            const Tone& tone = inside ? *second : paint.tone;
            // How far a point looks along z: nothing up to 0.35, fully from 0.8, and half at
            // 0.575, where the front colour and the tone mix evenly.
            const float ahead = front ? Clamp01((point.normal.z - 0.35f) / 0.45f) : 0;
            point.colour = Lerp(tone.colour, front ? front->colour : tone.colour, ahead * ahead * (3 - 2 * ahead))
                               .WithAlpha(paint.alpha);
            point.dye = tone.dye, point.gloss = paint.gloss, point.glow = paint.glow, point.depth = paint.shade;
            point.blend = inside ? 0 : paint.blend;
        }
        for (ShapeTriangle& triangle : shape.triangles) triangle.look = paint.look;
        return shape;
    }

    /// With a `lift` each copy is laid onto what is there before them.
    void PlaceShape(const RecipeElement& element, const Shape& shape,
                    const std::vector<std::vector<ShapePlace>>& copies, std::optional<float> lift, Shape& into) {
        // A copy from before the loop, so that marks lie on what was there and not on each other.
        // It stays empty without a lift, and then nothing is laid.
        const Shape ground = lift ? into : Shape();
        for (const std::vector<ShapePlace>& steps : copies) {
            Shape placed = shape;
            Vec3 down(0, -1, 0);
            for (const ShapePlace& step : steps)
                placed = placed.Placed(step), down = (step.turn * (down * step.scale)).Normalized();
            try {
                if (!ground.triangles.empty()) LayOnto(placed, ground, down, *lift);
            } catch (const ShapeFault& fault) {
                element.Fail(fault.what());
            }
            into.Append(placed);
            // Checked after each copy, so a long repetition stops soon after it passes the limit.
            if (into.triangles.size() > mostTriangles)
                element.Fail(Format("the model grows beyond {0} triangles", mostTriangles));
        }
    }

    static void Tidy(ModelPart& part) {
        part.shape.Orient();
        for (ModelPart& each : part.parts) Tidy(each);
    }

    Model& model;
    const ModelStyle& style;
    const FindRecipe& find;
    std::map<std::string, std::unique_ptr<XmlSource>> sources;
    // `blends` is the last number given to a gradient. It runs on through used models, so numbers
    // never meet.
    int blends = 0, depth = 0;
};

}  // namespace

Model ReadRecipe(const std::string& file, const ModelStyle& style, const FindRecipe& find) {
    Model model;
    // The empty name has to come first: index 0 is what Paint starts with and what ModelWork takes
    // for the usual material.
    model.looks = {""};
    // Starts from the style's key, so that a change of the style changes the model's key too.
    model.key = style.key;
    Builder(model, style, find).Read(file);
    return model;
}
