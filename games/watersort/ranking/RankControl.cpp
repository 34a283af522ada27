#include "games/watersort/ranking/RankControl.h"

#include "framework/tools/BigNumExtension.h"
#include "games/watersort/data/LangConfigHelper.h"

namespace DrombPuzzle {

std::string RankControl::GetCurPlayerRankInfo(int rank, const BigInteger& score) const {
    return Join({ToText(rank), GetPlayerImgName(), LangConfigHelper::PlayerName(), BigNumExtension::BigToString(score)},
                ";");
}

}  // namespace DrombPuzzle
