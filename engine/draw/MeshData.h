#pragma once
#include <cstdint>
#include <vector>

namespace engine {

class Mesh;
struct WorldPlace;

/// A mesh on the graphics card.
struct MeshData {
    bool stale = true;
    bool glossy = false;   // some of it
    uint64_t content = 0;  // tells meshes apart: equal ones are drawn together, whoever holds them
    ~MeshData();

    /// Brings it up to date. False, after one log line, for a damaged mesh; what is sound of others goes on.
    bool Ready(const Mesh& mesh);
    /// Draws a part once for each of `count` places, which lie in that buffer from `first` on.
    void Draw(uint32_t part, unsigned places, size_t first, size_t count);
    size_t Corners(uint32_t part) const { return parts[part].count; }

private:
    struct Part {
        size_t first = 0, count = 0;
    };
    void Upload(const Mesh& mesh);

    std::vector<Part> parts;
    unsigned points = 0, corners = 0, arrays = 0;
    int context = 0;
    bool good = false, wide = false;  // with corners of 32 bits
    unsigned placesFrom = 0;          // where its arrays take the places from
    size_t firstPlace = 0;
};

}  // namespace engine
