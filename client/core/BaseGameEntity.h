// Base of figures, creatures in battle and flying things: an object with a number, which messages can reach.
#pragma once
#include "Component.h"
#include "Telegram.h"

class BaseGameEntity : public Component {
public:
    void SetId();  // takes the next number, from 1 on; never one that was used before
    int64_t GetId() const { return mId; }
    virtual bool HandleMessage(const Telegram&) { return false; }  // true when it was understood
    static Ref<BaseGameEntity> GetEntityFromId(int64_t id);

protected:
    int64_t mId = 0;

    XW_TEMPLATE(BaseGameEntity, Component)
};
