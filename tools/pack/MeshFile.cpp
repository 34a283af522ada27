#include "tools/pack/MeshFile.h"

#include <fstream>

#include "engine/assets/MeshFormat.h"

std::string ReadMeshFile(const std::string& path) {
    std::ifstream file(path);
    if (!file) throw std::runtime_error(path + ": can't be read");
    std::vector<Vec3> points, directions, vertices, normals;
    std::vector<Vec2> places, uv;
    std::vector<std::vector<int>> parts(1);
    std::map<std::string, int> corners;  // "1/2/3" -> vertex
    std::string line;
    for (int number = 1; std::getline(file, line); ++number) {
        const auto words = Split(Trim(line), ' ', false);
        if (words.empty()) continue;
        const auto value = [&](size_t at) {
            const auto read = at < words.size() ? ParseDouble(words[at]) : std::nullopt;
            if (!read) throw std::runtime_error(Format("{0}:{1}: a number is missing", path, number));
            return float(*read);
        };
        if (words[0] == "v")
            points.push_back({value(1), value(2), value(3)});
        else if (words[0] == "vn")
            directions.push_back({value(1), value(2), value(3)});
        else if (words[0] == "vt")
            places.push_back({value(1), value(2)});
        else if (words[0] == "usemtl" && !parts.back().empty())
            parts.emplace_back();
        else if (words[0] == "f") {
            std::vector<int> face;
            for (size_t i = 1; i < words.size(); ++i) {
                const auto [found, isNew] = corners.emplace(words[i], int(vertices.size()));
                face.push_back(found->second);
                if (!isNew) continue;
                const auto ids = Split(words[i], '/');
                const auto pick = [&](size_t which, const auto& from, auto& into) {
                    const int id = which < ids.size() ? ParseInt(ids[which]).value_or(0) : 0;
                    if (id < 0 || size_t(id) > from.size())
                        throw std::runtime_error(Format("{0}:{1}: there is no corner {2}", path, number, id));
                    into.push_back(id > 0 ? from[size_t(id) - 1]
                                          : typename std::remove_cvref_t<decltype(from)>::value_type());
                };
                pick(0, points, vertices);
                pick(1, places, uv);
                pick(2, directions, normals);
            }
            for (size_t i = 2; i < face.size(); ++i)
                parts.back().insert(parts.back().end(), {face[0], face[i - 1], face[i]});
        }
    }
    if (directions.empty()) normals.clear();
    return StoreMesh({std::move(vertices), std::move(normals), std::move(uv), {}, {}, std::move(parts), false});
}
