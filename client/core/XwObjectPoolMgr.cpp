#include "XwObjectPoolMgr.h"

#include "XwSingleton.h"

namespace {

constexpr int maxCount = 20;

struct Pools : XwSingleton<Pools> {
    std::map<ObjectPoolType, Refs<Object>> m_ObjectPool;  // in the order in which they were returned
    Ref<Object> m_ObjectPoolParent;

    Refs<Object>& Get(ObjectPoolType type) {
        Refs<Object>& pool = m_ObjectPool[type];
        std::erase_if(pool, [](const Ref<Object>& object) { return !object; });
        return pool;
    }
};

}  // namespace

void XwObjectPoolMgr::SaveObject(ObjectPoolType poolType, const Ref<Object>& object) {
    if (!object) return;
    Ref<Object>& parent = Pools::Instance->m_ObjectPoolParent;
    if (!parent) {
        parent = Object::Create("ObjectPool");
        parent->SurviveSceneLoads();
    }
    Refs<Object>& pool = Pools::Instance->Get(poolType);
    if (std::ranges::find(pool, object) == pool.end()) pool.push_back(object);
    object->SetActive(false);
    object->SetParent(parent, false);
}
void XwObjectPoolMgr::SaveObject(ObjectPoolType poolType, const Refs<Object>& objects) {
    for (const Ref<Object>& object : objects) SaveObject(poolType, object);
}

Ref<Object> XwObjectPoolMgr::GetObject(ObjectPoolType poolType, std::string_view resName) {
    Refs<Object>& pool = Pools::Instance->Get(poolType);
    const auto found = std::ranges::find_if(
        pool, [&](const Ref<Object>& object) { return resName.empty() || object->GetName() == resName; });
    if (found == pool.end()) return {};
    const Ref<Object> object = *found;
    pool.erase(found);
    object->SetActive(true);
    return object;
}

Refs<Object> XwObjectPoolMgr::GetObjectList(ObjectPoolType poolType, int getCount) {
    Refs<Object>& pool = Pools::Instance->Get(poolType);
    const auto end = pool.begin() + std::clamp(getCount, 0, int(pool.size()));
    const Refs<Object> taken(pool.begin(), end);
    pool.erase(pool.begin(), end);
    return taken;
}

void XwObjectPoolMgr::ClearPool(ObjectPoolType poolType, int count) {
    Refs<Object>& pool = Pools::Instance->Get(poolType);
    while (int(pool.size()) > std::max(count, 0)) {
        Destroy(pool.back());
        pool.pop_back();
    }
}

void XwObjectPoolMgr::ClearAllPool() {
    for (const auto& [type, pool] : Pools::Instance->m_ObjectPool) ClearPool(type);
}
void XwObjectPoolMgr::CheckReachMax() {
    for (const auto& [type, pool] : Pools::Instance->m_ObjectPool) ClearPool(type, maxCount);
}
