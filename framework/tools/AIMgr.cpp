#include "framework/tools/AIMgr.h"

#include "engine/base/Json.h"
#include "framework/tools/Utils.h"

namespace GameFramework::AI {

namespace {
Ref<AIMgr> instance;
}

AIRequest::AIRequest(WebRequest request, std::function<void(std::string)> callback)
    : request(std::move(request)), callback(std::move(callback)) {}

AIRequest::State AIRequest::Check() {
    const auto answer = request.Answer();
    if (!answer.Ready()) return State::Pending;
    const WebAnswer& reply = answer.Value();
    if (!reply.Ok()) {
        callback("<color=#FF0500>[AI:]错误[" + reply.Error() + "]</color>");
        return State::Failed;
    }
    responseText = reply.body;
    return State::Done;
}

void AIRequest::CallBack() const {
    AIRespondData data;
    std::string error = "no choices";
    if (FromJson(responseText, data, &error) && !data.choices.empty())
        callback(data.choices[0].message.content);
    else
        Log::Warning("解析服务器数据错误：" + error);
}

void AIChat::ProcessRequests() {
    std::vector<std::unique_ptr<AIRequest>> open, ended;
    for (auto& request : std::exchange(requests, {}))
        (request->Check() == AIRequest::State::Pending ? open : ended).push_back(std::move(request));
    requests.insert(requests.begin(), std::make_move_iterator(open.begin()), std::make_move_iterator(open.end()));
    for (const auto& request : ended) request->CallBack();  // may ask again
}

AIMgr& AIMgr::Instance() {
    if (!instance) instance = Helper::FindOrCreate<AIMgr>();
    return *instance;
}

void AIMgr::OnCreated() {
    if (instance && instance != this) {
        Log::Warning("场景里面有多个AIMgr，删除后创建的一个");
        return DestroyNow(Owner());
    }
    instance = this;
    Scenes::KeepAlways(Owner());
}

}  // namespace GameFramework::AI
