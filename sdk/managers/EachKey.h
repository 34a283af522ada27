#pragma once

// EACH_KEY(a, b, c) becomes KEY(a) KEY(b) KEY(c): up to 88 keys, in time that grows with their number. The general
// ENGINE_FOR_EACH would cost every file that includes the event records a second.
// KEY must take an empty argument.

#define KEYS_1(a, b, c, d, e, f, g, h, ...) KEY(a) KEY(b) KEY(c) KEY(d) KEY(e) KEY(f) KEY(g) KEY(h)
#define KEYS_2(a, b, c, d, e, f, g, h, ...) KEYS_1(a, b, c, d, e, f, g, h) KEYS_1(__VA_ARGS__)
#define KEYS_3(a, b, c, d, e, f, g, h, ...) KEYS_1(a, b, c, d, e, f, g, h) KEYS_2(__VA_ARGS__)
#define KEYS_4(a, b, c, d, e, f, g, h, ...) KEYS_1(a, b, c, d, e, f, g, h) KEYS_3(__VA_ARGS__)
#define KEYS_5(a, b, c, d, e, f, g, h, ...) KEYS_1(a, b, c, d, e, f, g, h) KEYS_4(__VA_ARGS__)
#define KEYS_6(a, b, c, d, e, f, g, h, ...) KEYS_1(a, b, c, d, e, f, g, h) KEYS_5(__VA_ARGS__)
#define KEYS_7(a, b, c, d, e, f, g, h, ...) KEYS_1(a, b, c, d, e, f, g, h) KEYS_6(__VA_ARGS__)
#define KEYS_8(a, b, c, d, e, f, g, h, ...) KEYS_1(a, b, c, d, e, f, g, h) KEYS_7(__VA_ARGS__)
#define KEYS_9(a, b, c, d, e, f, g, h, ...) KEYS_1(a, b, c, d, e, f, g, h) KEYS_8(__VA_ARGS__)
#define KEYS_10(a, b, c, d, e, f, g, h, ...) KEYS_1(a, b, c, d, e, f, g, h) KEYS_9(__VA_ARGS__)
#define KEYS_11(a, b, c, d, e, f, g, h, ...) KEYS_1(a, b, c, d, e, f, g, h) KEYS_10(__VA_ARGS__)
#define NO_KEYS_8 , , , , , , ,
#define NO_KEYS_44 NO_KEYS_8, NO_KEYS_8, NO_KEYS_8, NO_KEYS_8, NO_KEYS_8, , , ,
#define EACH_KEY(...) EACH_KEY_OF(__VA_ARGS__, NO_KEYS_44, NO_KEYS_44)
#define EACH_KEY_OF(...) KEYS_11(__VA_ARGS__)
