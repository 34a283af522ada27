#pragma once
#include <atomic>
#include <cstdint>
#include <cstdlib>
#include <new>

/// How often the whole program has asked for memory. Include this in one file of a program only.
inline std::atomic<int64_t> allocations = 0;

void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
void* operator new(size_t size, const std::nothrow_t&) noexcept { return ++allocations, std::malloc(size ? size : 1); }
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
