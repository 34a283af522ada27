#pragma once
#include <mutex>

#include "tools/pack/models/Recipe.h"

/// A recipe that has been read, its template, and its meshes once somebody needs them.
class ModelWork {
public:
    ModelWork(std::string name, Model model);

    const std::string name;  // "Street/Gate"
    const Model model;

    /// The tree as a template has it. With a `style` it is written as that look of the style sheet's "Model".
    std::string Tree(const std::string& style) const;

    /// What a part is drawn with, one a part of its mesh.
    std::vector<std::string> Materials(const ModelPart& part) const;
    /// The colour that its renderer has at first; may be empty.
    const std::string& DyeOf(const ModelPart& part) const { return part.dye.empty() ? model.dye : part.dye; }
    /// The lowest and the highest corner, with all parts at rest.
    std::pair<Vec3, Vec3> Bounds() const;

    /// A part that shows something.
    struct Piece {
        std::string mesh;  // "Mesh/Street/Gate-Arm"
        const ModelPart* part;
        ShapePlace place;  // in the model
        mutable std::once_flag made;
        mutable std::string bytes;
    };
    std::vector<std::unique_ptr<Piece>> pieces;

    /// The stored mesh of a piece, with the shade of its corners. From any thread; worked out once.
    const std::string& Mesh(size_t piece) const;

private:
    void FindPieces(const ModelPart& part, const std::string& mesh, const ShapePlace& place);
    const Piece* PieceOf(const ModelPart& part) const;
    std::string Store(const Piece& piece) const;
    void Write(const ModelPart& part, const std::string& indent, const std::string& head, bool style,
               std::string& xml) const;
};
