#include "engine/base/CallStack.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <elf.h>
#include <fcntl.h>
#include <link.h>
#include <sys/mman.h>
#include <unistd.h>
#include <unwind.h>

#include <cstdio>

namespace {

constexpr int MostCalls = 32;

struct Calls {
    std::array<void*, MostCalls> list;
    int count = 0;

    void Take() {
        count = 0;
        _Unwind_Backtrace(
            [](_Unwind_Context* context, void* into) {
                Calls& calls = *static_cast<Calls*>(into);
                void* const call = reinterpret_cast<void*>(_Unwind_GetIP(context));
                if (!call || calls.count == MostCalls) return _URC_END_OF_STACK;
                calls.list[calls.count++] = call;
                return _URC_NO_REASON;
            },
            this);
    }
};

/// The last exception that this thread threw. No allocation: it may be thrown because there is no memory left.
thread_local struct {
    const void* exception = nullptr;
    Calls calls;
} thrown;

/// The program's own functions by address. Their names stay in its file, which is mapped once.
class Functions {
public:
    Functions() {
        const int file = open("/proc/self/exe", O_RDONLY | O_CLOEXEC);
        const off_t size = file < 0 ? 0 : lseek(file, 0, SEEK_END);
        void* mapped = size > 0 ? mmap(nullptr, size_t(size), PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
        if (file >= 0) close(file);
        if (mapped == MAP_FAILED) return;
        const char* image = static_cast<const char*>(mapped);
        const auto& head = *reinterpret_cast<const ElfW(Ehdr)*>(image);
        const std::span sections(reinterpret_cast<const ElfW(Shdr)*>(image + head.e_shoff), head.e_shnum);
        for (const auto& section : sections) {
            if (section.sh_type != SHT_SYMTAB) continue;
            const char* names = image + sections[section.sh_link].sh_offset;
            const std::span symbols(reinterpret_cast<const ElfW(Sym)*>(image + section.sh_offset),
                                    section.sh_size / sizeof(ElfW(Sym)));
            for (const auto& symbol : symbols)
                if ((symbol.st_info & 0xf) == STT_FUNC && symbol.st_size)
                    all.push_back({symbol.st_value, symbol.st_value + symbol.st_size, names + symbol.st_name});
        }
        std::sort(all.begin(), all.end(), [](const auto& a, const auto& b) { return a.begin < b.begin; });
        dl_iterate_phdr(  // the program itself comes first
            [](dl_phdr_info* info, size_t, void* into) {
                *static_cast<uintptr_t*>(into) = info->dlpi_addr;
                return 1;
            },
            &base);
    }

    /// Empty where nobody knows it.
    std::string NameAt(void* call) const {
        const char* found = FindAt(reinterpret_cast<uintptr_t>(call) - 1);  // a call ends before its return
        if (!found) return "";
        char* plain = abi::__cxa_demangle(found, nullptr, nullptr, nullptr);
        const std::string name = plain ? plain : found;
        std::free(plain);
        return name;
    }

    /// Who logs or throws wants to know where, not by which way.
    bool OnlyLeadsThere(std::string_view name) const {
        if (name.empty()) return !all.empty();  // inside a library
        for (const char* way : {"engine::CallStack::", "engine::Log::", "engine::detail::", "CLog::", "std::"})
            if (name.starts_with(way)) return true;
        return name == "__cxa_throw" || name.find("Calls::Take") != name.npos;
    }

private:
    const char* FindAt(uintptr_t address) const {
        const auto after = std::upper_bound(all.begin(), all.end(), address - base,
                                            [](uintptr_t at, const Function& function) { return at < function.begin; });
        if (after != all.begin() && address - base < after[-1].end) return after[-1].name;
        Dl_info library;
        return dladdr(reinterpret_cast<void*>(address), &library) ? library.dli_sname : nullptr;
    }

    struct Function {
        uintptr_t begin, end;
        const char* name;
    };
    std::vector<Function> all;
    uintptr_t base = 0;
};

}  // namespace

// Every `throw` comes through here instead of the library's own, also those of the library itself: once an exception is
// caught, its calls are gone.
extern "C" void __cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*)) {
    static const auto throws = reinterpret_cast<decltype(&__cxa_throw)>(dlsym(RTLD_NEXT, "__cxa_throw"));
    thrown.exception = exception;
    thrown.calls.Take();
    throws(exception, type, destroy);
}

namespace engine {

CallStack CallStack::Here() {
    Calls calls;
    calls.Take();
    CallStack stack;
    stack.calls.assign(calls.list.begin(), calls.list.begin() + calls.count);
    return stack;
}

CallStack CallStack::OfThrown(const void* exception) {
    if (!exception || exception != thrown.exception) return Here();
    CallStack stack;
    stack.calls.assign(thrown.calls.list.begin(), thrown.calls.list.begin() + thrown.calls.count);
    return stack;
}

std::string CallStack::Text() const {
    if (calls.empty()) return "";  // most lines have none; reading all names takes as long as some frames
    static const Functions functions;
    std::string text;
    for (void* call : calls) {
        const std::string name = functions.NameAt(call);
        if (text.empty() && functions.OnlyLeadsThere(name)) continue;
        char address[20];
        std::snprintf(address, sizeof(address), "%p", call);
        text += (name.empty() ? address : name.substr(0, 200)) + "\n";
    }
    return text;
}

}  // namespace engine
