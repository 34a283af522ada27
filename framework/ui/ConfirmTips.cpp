#include "framework/ui/ConfirmTips.h"

#include "engine/assets/Assets.h"
#include "engine/canvas/Text.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"

namespace GameFramework {

namespace {

/// The dialog's view: one on the canvas, gone with it.
class ConfirmView : public UIObject {
public:
    Outlet<Button> btnTrue{this, "btnTrue"}, btnFalse{this, "btnFalse"}, btnReconnect{this, "btnReconnect"};
    Outlet<Text> content{this, "content"};
    ConfirmTips::Action onTrue, onFalse, onReconnect;

    void InitializeComponent() override {
        AddClick(btnTrue, [this] { Answer(onTrue); });
        AddClick(btnFalse, [this] { Answer(onFalse); });
        AddClick(btnReconnect, [this] { Answer(onReconnect); });
    }

    /// Hides first: the answer may open the dialog again.
    void Answer(ConfirmTips::Action action) {
        gameObject->SetActive(false);
        if (action) action();
    }

    void Ask(const std::string& text, std::initializer_list<std::pair<const Outlet<Button>*, std::string>> shown) {
        for (const auto* button : {&btnTrue, &btnFalse, &btnReconnect})
            if (*button) button->Object()->SetActive(false);
        for (const auto& [button, label] : shown) {
            if (!*button) continue;
            button->Object()->SetActive(true);
            if (auto* caption = button->Object()->GetBelow<Text>(true)) caption->SetText(label);
        }
        if (content) content->SetText(text);
        gameObject->SetLast();  // above the loading cover
        gameObject->SetActive(true);
    }
};

Ref<ConfirmView> view;
Ref<SceneObject> cover;

SceneObject* CopyOf(const char* path) {
    auto* model = BuiltIn::Load<Template>(path);
    SceneObject* copy = model ? model->Make(UIModule::I().GetUINode(EUINode::UIStory)) : nullptr;
    if (!copy) CLog::Error(std::string(path) + "不存在");
    return copy;
}

ConfirmView* View() {
    if (!view || !view->gameObject) {
        Destroy(view);
        SceneObject* copy = CopyOf("UI/ConfirmUI");
        if (!copy) return nullptr;
        view = New<ConfirmView>();
        view->initSceneObject(copy);
    }
    return view.Get();
}

std::string TextOf(const ConfirmTips::Label& label) {
    if (const auto* key = std::get_if<std::string>(&label)) return LangText(*key);
    return GameFrameWorkLang::Get(std::get<GameFrameWorkLangKey>(label));
}

}  // namespace

void ConfirmTips::ShowConfirm(const std::string& content, Action onTrue, Action onFalse) {
    ShowConfirm(content, std::move(onTrue), GameFrameWorkLangKey::True, GameFrameWorkLangKey::Fasle,
                std::move(onFalse));
}

void ConfirmTips::ShowConfirm(const std::string& content, Action onTrue, const Label& trueLabel,
                              const Label& falseLabel, Action onFalse) {
    ConfirmView* dialog = View();
    if (!dialog) return;
    dialog->Ask(content, {{&dialog->btnTrue, TextOf(trueLabel)}, {&dialog->btnFalse, TextOf(falseLabel)}});
    dialog->onTrue = std::move(onTrue);
    dialog->onFalse = std::move(onFalse);
}

void ConfirmTips::ShowConfirm(const std::string& content, const Label& reconnectLabel, Action onReconnect) {
    ConfirmView* dialog = View();
    if (!dialog) return;
    dialog->Ask(content, {{&dialog->btnReconnect, TextOf(reconnectLabel)}});
    dialog->onReconnect = std::move(onReconnect);
}

void ConfirmTips::CloseConfirm() {
    if (!view || !view->gameObject) return;
    view->onTrue = view->onFalse = nullptr;
    view->gameObject->SetActive(false);
}

void ConfirmTips::ShowLoadingUI() {
    if (!cover) cover = CopyOf("UI/LoadingUI");
    if (!cover) return;
    if (view && view->gameObject) view->gameObject->SetLast();  // an open question can still be answered
    cover->Stretch();
    cover->SetActive(true);
}

void ConfirmTips::CloseLoadingUI() {
    if (cover) cover->SetActive(false);
}

}  // namespace GameFramework
