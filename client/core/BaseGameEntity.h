// Base class of avatars, creatures in battle and projectiles: a component with an id that can receive messages.
#pragma once
#include "Component.h"
#include "Telegram.h"

class BaseGameEntity : public Component {
public:
    void SetId();  // assigns the next id, starting at 1; ids are never reused
    int64_t GetId() const { return mId; }
    virtual bool HandleMessage(const Telegram&) { return false; }  // returns true if it was handled
    static Ref<BaseGameEntity> GetEntityFromId(int64_t id);

protected:
    int64_t mId = 0;

    XW_TEMPLATE(BaseGameEntity, Component)
};
