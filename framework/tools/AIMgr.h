#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/device/Web.h"
#include "engine/scene/Component.h"

namespace GameFramework::AI {

// What a chat-completion service is asked and answers, in its own JSON names.
struct MessagesData {
    std::string role, content;
    FIELDS(role, content)
};
struct AIPostData {
    std::vector<MessagesData> messages;
    FIELDS(messages)
};
struct Usage {
    int completion_tokens = 0, prompt_tokens = 0, total_tokens = 0;
    FIELDS(completion_tokens, prompt_tokens, total_tokens)
};
struct CompletionChoice {
    int index = 0;
    std::string finish_reason;
    MessagesData message;
    FIELDS(index, finish_reason, message)
};
struct AIRespondData {
    std::string id, object;
    int64_t created = 0;
    std::string model;
    std::vector<CompletionChoice> choices;
    Usage usage;
    FIELDS(id, object, created, model, choices, usage)
};

/// One question on its way; the callback gets the reply's text or that of an error.
class AIRequest {
public:
    enum class State : int { Pending, Done, Failed };

    AIRequest(WebRequest request, std::function<void(std::string)> callback);
    ~AIRequest() { request.Abort(); }
    State Check();
    void CallBack() const;

private:
    WebRequest request;
    std::function<void(std::string)> callback;
    std::string responseText;
};

/// A conversation. Sending is not built: whoever adds it puts its requests in here and calls `ProcessRequests` now and
/// then.
class AIChat {
public:
    void Ask(const std::string& /*question*/, const std::function<void(std::string)>& /*callback*/) {}
    void Add(std::unique_ptr<AIRequest> request) { requests.push_back(std::move(request)); }
    /// Answers and drops those that have ended.
    void ProcessRequests();
    void Dispose() { requests.clear(); }
    size_t Count() const { return requests.size(); }

private:
    std::vector<std::unique_ptr<AIRequest>> requests;
};

class AIMgr : public Component {
public:
    static AIMgr& Instance();
    AIChat& CreateAIChat() { return *chats.emplace_back(std::make_unique<AIChat>()); }
    /// Changes nothing: a chat stays as long as the manager, so that late replies find it.
    void CloseChat(AIChat& /*chat*/) {}

private:
    void OnCreated() override;
    std::vector<std::unique_ptr<AIChat>> chats;
};

}  // namespace GameFramework::AI
