#include "games/watersort/ranking/RankItem.h"

#include "engine/tween/Tween.h"
#include "framework/tools/BigNumExtension.h"
#include "games/watersort/ranking/Portraits.h"
#include "games/watersort/ranking/RankControl.h"
#include "games/watersort/skins/NewSkinUIControl.h"

namespace DrombPuzzle::UI::MainMenu {

namespace {
void Badge(SceneObject* badge, Text* text, const std::string& gain) {
    badge->SetActive(!gain.empty());
    badge->SetLocalScale(1);
    text->SetText("+" + gain);
}
}  // namespace

void RankItem::Awake() {
    NewSkinUIControl& skins = NewSkinUIControl::I();
    skins.headSkinControl.AddRefreshSkinAction(Bind<&RankItem::ShowPlayerHead>(this));
    skins.headFrameSkinControl.AddRefreshSkinAction(Bind<&RankItem::ShowPlayerHead>(this));
}

void RankItem::ForgetSkins() {
    NewSkinUIControl* skins = NewSkinUIControl::TryGet();
    if (!skins) return;
    skins->headSkinControl.RemoveRefreshSkinAction(Bind<&RankItem::ShowPlayerHead>(this));
    skins->headFrameSkinControl.RemoveRefreshSkinAction(Bind<&RankItem::ShowPlayerHead>(this));
}

void RankItem::Dispose() {
    ForgetSkins();
    BaseItem::Dispose();
}

void RankItem::Recycle() {
    ForgetSkins();
    PooledItem::Recycle();
}

void RankItem::SetData(const RankItemData& data) {
    const RankControl& ranks = RankControl::I();
    Data = data;
    imgBg->SetActive(!data.isPlayer);
    imgPlayerBg->SetActive(data.isPlayer);
    texRank->SetColor(data.isPlayer ? ranks.playerInfoColor : ranks.aiInfoColor_R);
    texPlayerName->SetColor(data.isPlayer ? ranks.playerInfoColor : ranks.aiInfoColor_N);
    texValue->SetColor(data.isPlayer ? ranks.playerInfoColor : ranks.aiInfoColor_R);
    SetRank(data.rankIndex);
    RefreshName(data.name);
    texValue->SetText(data.score);
    if (data.isPlayer)
        ShowPlayerHead();
    else
        RefreshHead(data.countryN, data.headFrameImgName.empty() ? GetAIRandomHeadFrameName() : data.headFrameImgName);
    ShowGains(0, 0);
}

void RankItem::SetRank(int rank) {
    Data.rankIndex = rank;
    texRank->SetText(ToText(rank));
}

void RankItem::RefreshName(const std::string& name) {
    Data.name = name;
    texPlayerName->SetText(name);
}

void RankItem::RefreshHead(const std::string& head, const std::string& frame) {
    Data.countryN = head;
    ShowPortrait(imgCountry.Get(), imgCountryFram.Get(), head, frame);
}

void RankItem::ShowPlayerHead() {
    if (Data.isPlayer)
        RefreshHead(RankControl::I().GetPlayerImgName(), NewSkinUIControl::I().headFrameSkinControl.curSkinName());
}

void RankItem::ShowGains(int places, const BigInteger& score) {
    Badge(imgRankUpShow.Get(), texRankUp.Get(), places > 0 ? ToText(places) : "");
    Badge(imgScoreShow.Get(), texScoreUp.Get(), score.Sign() > 0 ? BigNumExtension::BigToString(score) : "");
}

void RankItem::HideGains(float seconds) {
    for (const auto* badge : {&imgRankUpShow, &imgScoreShow})
        ScaleTo(badge->Get(), 0, 0.2f).SetDelay(seconds).Under(this);
}

}  // namespace DrombPuzzle::UI::MainMenu
