#include "debug/commands/GMWindowUGUI.h"

#include "debug/commands/GMWindowItems.h"
#include "debug/core/DebuggerSystemUGUI.h"
#include "debug/core/MyLayout.h"

namespace CommonGameModule::Debugger {

namespace {
bool HasTag(const std::vector<std::string>& tags, std::string_view tag) {
    return std::find(tags.begin(), tags.end(), tag) != tags.end();
}
}  // namespace

std::string GMWindowUGUI::GMInputText() { return gmInputField ? gmInputField->value : ""; }

void GMWindowUGUI::Initialize(const Args&) {
    m_BtnPrefab->SetActive(false);
    m_TogglePrefab->SetActive(false);
    m_TagBtnPrefab.Object()->SetActive(false);
    verticalLayout = Owner()->Get<RowLayout>();
    gmInputField = m_InputField.Get();
    tagNavigationBar = std::make_unique<NavigationBarRootItem>(m_TagNavigationBarTf.Get());
    AddTagBtn(All, true);
    RegistBuildInGMOnce();
    AddWaitMiniGM();
}

void GMWindowUGUI::OnStep(float, float) {
    std::erase_if(ownItems, [](const auto& item) { return !item->gameObject(); });
    for (const auto& item : gmItems)
        if (item && item->IsDirty) item->RefreshView();
    for (const GMRegistInfo& info : std::exchange(waitRegistInfos, {})) CreateGMItem(info);
}

// --- commands ---

void GMWindowUGUI::CreateGMItem(const GMRegistInfo& info) {
    IGMWindowItem* item = MakeItem(info);
    if (!item || !item->gameObject()) return;
    item->gameObject()->SetActive(true);
    item->gameObject()->SetParent(m_ContentTf.Object(), Keep::Local);
    item->gameObject()->SetLocalScale(1);
    AddTagBtns(item->Tags);
    gmItems.push_back(item);
}

IGMWindowItem* GMWindowUGUI::MakeItem(const GMRegistInfo& info) {
    IGMWindowItem* item = info.item.Get();
    const auto copy = [this](const Outlet<SceneObject>& prefab) { return prefab->Copy(m_ContentTf.Object()); };
    if (info.btnCallback)
        item = new GMWindowBtnDefault(info.name, info.btnCallback, copy(m_BtnPrefab));
    else if (info.toggleCallback)
        item = new GMWindowToggleDefault(info.name, info.defaulutIsOn, info.toggleCallback, copy(m_TogglePrefab));
    else
        return item;
    ownItems.emplace_back(item);
    item->Tags = info.tags;
    return item;
}

void GMWindowUGUI::AddWaitMiniGM() {
    std::vector<GMRegistInfo> mini;
    std::erase_if(waitRegistInfos, [&](const GMRegistInfo& info) {
        if (!HasTag(info.tags, Mini)) return false;
        mini.push_back(info);
        return true;
    });
    for (const GMRegistInfo& info : mini) CreateGMItem(info);
}

// --- tags ---

void GMWindowUGUI::AddTagBtns(const std::vector<std::string>& tags) {
    for (const std::string& tag : tags) {
        const auto& shown = tagNavigationBar->ListBtn;
        if (tag != Mini && std::none_of(shown.begin(), shown.end(), [&](auto* btn) { return btn->FullPath() == tag; }))
            AddTagBtn(tag, false);
    }
}

void GMWindowUGUI::AddTagBtn(const std::string& tag, bool isSelected) {
    tagNavigationBar->AddBtn({.fullPath = tag,
                              .name = tag,
                              .isSelected = isSelected,
                              .siblingCount = 0,
                              .onClick = Bind<&GMWindowUGUI::OnTagBtnClick>(this)},
                             *m_TagBtnPrefab);
    if (shownSize.x > 0) RefreshSize(shownSize, isPortraitNow);  // the tags may take another line
}

void GMWindowUGUI::OnTagBtnClick(std::string tag) {
    tagNavigationBar->RefreshBarSelectName(tag);
    FilterByTag(tag);
}

void GMWindowUGUI::FilterByTag(const std::string& tag) {
    curTag = tag;
    for (const auto& item : gmItems)
        if (item && item->gameObject()) item->gameObject()->SetActive(tag == All || HasTag(item->Tags, tag));
}

// --- place ---

void GMWindowUGUI::SetIsMini(bool mini, SceneObject* parent) {
    if (std::exchange(isMini, mini) == mini) return;
    m_Tip.Object()->SetActive(!mini);
    m_TagNavigationBarTf->SetActive(!mini);
    constexpr int fullFont = 15;
    int font = fullFont;
    if (mini) {
        tagBeforeMini = curTag;
        parentBeforeMini = Owner()->Parent();
        Owner()->SetActive(true);
        Owner()->SetParent(parent, Keep::Local);
        FilterByTag(Mini);
        font = DebuggerSystemUGUI::I()->MiniGMFontSize();
    } else {
        Owner()->SetActive(DebuggerSystemUGUI::I()->SelectedWindow() == this);
        Owner()->SetParent(parentBeforeMini.Get(), Keep::Local);
        FilterByTag(tagBeforeMini);
    }
    for (const auto& item : gmItems)
        if (item) item->SetFontSize(font);
    Owner()->Stretch();
}

void GMWindowUGUI::RefreshSize(Vec2 size, bool isPortrait) {
    const Vec4& border = verticalLayout->padding;  // left, bottom, right, top
    shownSize = size;
    isPortraitNow = isPortrait;
    tagNavigationBar->Fit(size.x - border.x - border.z);
    m_ScrollViewTf->SetHeight(HeightLeft(*verticalLayout, size.y - border.w - border.y, {m_ScrollViewTf.Get()}));
    constexpr float scrollBar = 17, wideCell = 200;
    const Vec4& inner = m_ContentTf->padding;
    m_ContentTf->cell.x = isPortrait ? size.x - border.x - border.z - scrollBar - inner.x - inner.z : wideCell;
    m_ContentTf->Refresh();
}

void GMWindowUGUI::ApplySkin(const DebuggerSystemSkinUGUI& skin) {
    m_BtnPrefab->GetBelow<Text>(true)->SetFont(skin.RuntimeData()->font.Get());
}

}  // namespace CommonGameModule::Debugger
