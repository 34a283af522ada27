#pragma once
#include "engine/draw/Mesh.h"

/// Lays unit squares, each with four vertices of its own, as games lay theirs.
struct Roads {
    Mesh* mesh = New<Mesh>();
    ~Roads() { DestroyNow(mesh); }
    void Square(float x, float z) {
        const int first = int(mesh->vertices.size());
        for (const Vec3 corner : {Vec3(x, 0, z), Vec3(x, 0, z + 1), Vec3(x + 1, 0, z), Vec3(x + 1, 0, z + 1)})
            mesh->vertices.push_back(corner);
        for (const int corner : {0, 1, 2, 1, 3, 2}) mesh->parts[0].push_back(first + corner);
    }

    /// Round a board of 17 x 23 cells: the left road leads on to the exit, the far road isn't joined to it.
    void AroundABoard() {
        for (int i = 0; i < 56; ++i) Square(1, float(i) + 2.5f);
        for (int i = 0; i < 20; ++i) Square(float(i) + 1, 1.5f);
        for (int i = 0; i < 26; ++i) Square(21, float(i) + 1.5f);
        for (int i = 1; i < 17; ++i) Square(float(i) + 4, 26.5f);
    }

    /// A ring whose far side has eight lanes with places to stop; nine squares lie there twice.
    void WithEightLanes() {
        for (int z = -41; z <= -3; ++z) Square(-17, float(z));
        for (int x = -17; x <= 16; ++x) Square(float(x), -42);
        for (int z = -42; z <= -4; ++z) Square(16, float(z));
        for (int x = -16; x <= 46; ++x) Square(float(x), -3);
        for (int lane = 0; lane < 8; ++lane)
            for (int z = -3; z <= 5; ++z) Square(float(lane * 3 - 10), float(z));
    }
};
