#include "BaseGameEntity.h"

XW_COMPONENT(BaseGameEntity)

static std::unordered_map<int64_t, Ref<BaseGameEntity>> s_entities;

void BaseGameEntity::SetId() {
    static int64_t s_next = 1;
    std::erase_if(s_entities, [](const auto& entry) { return !entry.second; });
    s_entities[mId = s_next++] = this;
}

Ref<BaseGameEntity> BaseGameEntity::GetEntityFromId(int64_t id) {
    const auto found = s_entities.find(id);
    return found == s_entities.end() ? nullptr : found->second;
}
