#include "games/watersort/board/SortArithmetic.h"

namespace DrombPuzzle {

void SortArithmetic::GetSolution(Tubes tubes, int capacity, Result onResult, bool bottomMoveAllowed) {
    Cancel();
    scope.Start(Search(std::move(tubes), capacity, std::move(onResult), bottomMoveAllowed));
}

Routine SortArithmetic::Search(Tubes tubes, int capacity, Result onResult, bool bottomMoveAllowed) {
    SortSearch search(std::move(tubes), capacity, bottomMoveAllowed);
    while (!search.Run(PoursAFrame)) co_await EndOfFrame();
    const std::vector<IStep>& path = search.Path();
    onResult(path.empty() ? nullptr : &path.front(), search.Found(), search.Found() ? search.Depth() : 0);
}

}  // namespace DrombPuzzle
