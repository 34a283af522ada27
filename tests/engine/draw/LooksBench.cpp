// Benchmarks are programs of their own and measure on the same scenes as the tests.
#include "tests/engine/draw/Looks.cpp"
