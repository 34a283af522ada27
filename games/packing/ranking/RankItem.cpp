#include "games/packing/ranking/RankItem.h"

#include "framework/data/lang/LangModule.h"
#include "shell/widgets/AtlasExtension.h"

namespace Proj_Sarn {

void RankItem::SetData(const RankItemData& data) {
    const Color player = Color::Hex(0xe96e00), computer = Color::Hex(0x525f61);
    Data = data;
    imgBg->SetActive(!data.isPlayer);
    imgPlayerBg->SetActive(data.isPlayer);
    for (const auto* text : {&texRank, &texPlayerName, &texScore}) (*text)->SetColor(data.isPlayer ? player : computer);
    ShowRank(data.rankIndex);
    texPlayerName->SetText(data.isPlayer ? GameFramework::LangText("SARN_SettleUI_You") : data.name);
    texScore->SetText(data.score);
    imgCountry.Object()->SetActive(!data.isPlayer);
    if (data.isPlayer) texPlayerName.Object()->SetAnchoredPosition(imgCountry.Object()->AnchoredPosition());
    AtlasExtension::SetSpriteNew(imgCountry.Get(), data.countryN, "CountryFlag");
    ShowGains(0, 0);
}

void RankItem::ShowRank(int rank) { texRank->SetText(ToText(rank)); }

void RankItem::ShowGains(int places, int points) {
    imgAddRankBg->SetActive(places > 0);
    imgAddStarBg->SetActive(points > 0);
    textAddRank->SetText(Format("+{0}", places));
    textAddStar->SetText(Format("+{0}", points));
}

}  // namespace Proj_Sarn
