#include "EntityMessageManager.h"

#include "BaseGameEntity.h"
#include "Engine.h"
#include "XwSingleton.h"

namespace {

void Deliver(const Telegram& telegram) {
    if (const Ref<BaseGameEntity> receiver = BaseGameEntity::GetEntityFromId(telegram.mReceiver))
        receiver->HandleMessage(telegram);
}

struct Queue : XwSingleton<Queue> {
    struct Waiting {
        Telegram telegram;
        float delay;
    };
    std::vector<Waiting> list;  // in the order of sending

    void Step() {
        std::vector<Telegram> due;
        std::erase_if(list, [&](Waiting& waiting) {
            const Ref<BaseGameEntity> receiver = BaseGameEntity::GetEntityFromId(waiting.telegram.mReceiver);
            if (!receiver) return true;
            if (receiver->GetObject().IsTicking() != Engine::IsStepTicking()) return false;
            if ((waiting.delay -= Time::UnscaledDelta()) > 0) return false;
            due.push_back(std::move(waiting.telegram));
            return true;
        });
        for (const Telegram& telegram : due) Guarded("entity message", [&] { Deliver(telegram); });
    }
};
[[maybe_unused]] const bool s_stepping =
    (Engine::RunEveryFrame(Engine::Phase::Messages, [] { Queue::Instance->Step(); }), true);

}  // namespace

void EntityMessageManager::SendMsg(int64_t sender, int64_t receiver, int msgId, std::any userData, float delay) {
    Telegram telegram{sender, receiver, msgId, std::move(userData)};
    if (delay > 0) Queue::Instance->list.push_back({std::move(telegram), delay});
    else Deliver(telegram);
}
