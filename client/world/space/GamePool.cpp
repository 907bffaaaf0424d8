#include "GamePool.h"

GamePool::GamePool(const Ref<Object>& origin, int max, bool autoExtend) : m_origin(origin), m_auto(autoExtend) {
    if (!origin || max < 1) return;
    Recycle(origin);
    while (int(m_free.size()) < max) Recycle(Copy(origin, origin->GetParent()));
}

Ref<Object> GamePool::Pop() {
    std::erase_if(m_free, [](const Ref<Object>& object) { return !object; });
    if (m_free.empty()) return m_auto && m_origin ? Copy(m_origin, m_origin->GetParent()) : Ref<Object>();
    const Ref<Object> object = m_free.front();
    m_free.erase(m_free.begin());
    SetActive(object, true);
    return object;
}

void GamePool::Recycle(const Ref<Object>& object) {
    if (!object) return;
    SetActive(object, false);
    m_free.push_back(object);
}
