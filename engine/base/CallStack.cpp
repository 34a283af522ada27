#include "engine/base/CallStack.h"

#include <cxxabi.h>
#include <elf.h>
#include <fcntl.h>
#include <link.h>
#include <sys/mman.h>
#include <unistd.h>
#include <unwind.h>

#include <cstdio>

#include "engine/base/Texts.h"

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
                if (calls.count == MostCalls) return _URC_END_OF_STACK;
                calls.list[calls.count++] = reinterpret_cast<void*>(_Unwind_GetIP(context));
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

    /// Empty for a function of a library.
    std::string NameAt(void* call) const {
        const uintptr_t address = reinterpret_cast<uintptr_t>(call) - 1 - base;  // a call ends before its return
        const auto after = std::upper_bound(all.begin(), all.end(), address,
                                            [](uintptr_t at, const Function& function) { return at < function.begin; });
        if (after == all.begin() || address >= after[-1].end) return "";
        char* plain = abi::__cxa_demangle(after[-1].name, nullptr, nullptr, nullptr);
        const std::string name = plain ? plain : after[-1].name;
        std::free(plain);
        return name;
    }

private:
    struct Function {
        uintptr_t begin, end;
        const char* name;
    };
    std::vector<Function> all;
    uintptr_t base = 0;
};

}  // namespace

// The linker leads every `throw` of ours through here (CMakeLists.txt): once it is caught, its calls are gone.
extern "C" [[noreturn]] void __real___cxa_throw(void*, std::type_info*, void (*)(void*));
extern "C" [[noreturn]] void __wrap___cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*)) {
    thrown.exception = exception;
    thrown.calls.Take();
    __real___cxa_throw(exception, type, destroy);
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
    static const Functions functions;
    std::string text;
    for (void* call : calls) {
        const std::string name = functions.NameAt(call);
        // Who logs or throws wants to know where, not by which way.
        if (text.empty() && (StartsWith(name, "engine::CallStack::") || StartsWith(name, "engine::Log::") ||
                             StartsWith(name, "engine::detail::") || StartsWith(name, "CLog::") ||
                             name.find("Calls::Take") != name.npos || name == "__wrap___cxa_throw"))
            continue;
        char address[20];
        std::snprintf(address, sizeof(address), "%p", call);
        text += (name.empty() ? address : name.substr(0, 200)) + "\n";
    }
    return text;
}

}  // namespace engine
