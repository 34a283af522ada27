#include "games/watersort/board/SortArithmetic.h"

#include "engine/base/Clock.h"

namespace DrombPuzzle {

void SortArithmetic::GetSolution(Tubes tubes, int capacity, Result onResult, bool bottomMoveAllowed) {
    Cancel();
    scope.Start(Search(std::move(tubes), capacity, std::move(onResult), bottomMoveAllowed));
}

/// True once the search has ended. Slow devices get fewer pours a frame.
static bool SearchInThisFrame(SortSearch& search) {
    constexpr int Slice = 20;
    constexpr double Longest = 0.003;  // seconds
    const double start = Clock::I().RealTime();
    for (int done = 0; done < SortArithmetic::PoursAFrame; done += Slice) {
        if (search.Run(Slice)) return true;
        if (Clock::I().RealTime() - start > Longest) break;
    }
    return search.Evaluated() > SortArithmetic::MostPours;
}

Routine SortArithmetic::Search(Tubes tubes, int capacity, Result onResult, bool bottomMoveAllowed) {
    SortSearch search(std::move(tubes), capacity, bottomMoveAllowed);
    while (!SearchInThisFrame(search)) co_await EndOfFrame();
    const std::vector<IStep>& path = search.Path();
    onResult(path.empty() ? nullptr : &path.front(), search.Found(), search.Found() ? search.Depth() : 0);
}

}  // namespace DrombPuzzle
