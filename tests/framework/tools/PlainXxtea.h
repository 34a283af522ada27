#pragma once
#include <cstdint>

/// The cipher as its authors published it, to compare with: n > 1 enciphers, n < -1 deciphers.
inline void PlainXxtea(uint32_t* v, int n, const uint32_t key[4]) {
    uint32_t y, z, sum;
    unsigned p, rounds, e;
#define MX (((z >> 5 ^ y << 2) + (y >> 3 ^ z << 4)) ^ ((sum ^ y) + (key[(p & 3) ^ e] ^ z)))
    if (n > 1) {
        rounds = 6 + 52 / static_cast<unsigned>(n);
        sum = 0;
        z = v[n - 1];
        do {
            sum += 0x9e3779b9;
            e = (sum >> 2) & 3;
            for (p = 0; p < static_cast<unsigned>(n) - 1; p++) {
                y = v[p + 1];
                z = v[p] += MX;
            }
            y = v[0];
            z = v[n - 1] += MX;
        } while (--rounds);
    } else if (n < -1) {
        n = -n;
        rounds = 6 + 52 / static_cast<unsigned>(n);
        sum = rounds * 0x9e3779b9;
        y = v[0];
        do {
            e = (sum >> 2) & 3;
            for (p = static_cast<unsigned>(n) - 1; p > 0; p--) {
                z = v[p - 1];
                y = v[p] -= MX;
            }
            z = v[n - 1];
            y = v[0] -= MX;
            sum -= 0x9e3779b9;
        } while (--rounds);
    }
#undef MX
}
