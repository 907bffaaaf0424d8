#include "XwRedPoint.h"

#include "Engine.h"

XW_COMPONENT(XwRedPoint)

void XwRedPoint::Register(const std::string& id, const std::string& parent, bool enable) {
    m_points[id] = {parent, enable};
}
void XwRedPoint::Unregister(const std::string& id) { m_points.erase(id); }
void XwRedPoint::Release() { m_points.clear(); }

void XwRedPoint::SetEnable(const std::string& id, bool enable) {
    if (const auto found = m_points.find(id); found != m_points.end()) found->second.enable = enable;
}

bool XwRedPoint::checkEnable(const std::string& id) {
    // Up from every point that is on: it lights all that it lies below.
    for (const auto& [own, point] : m_points) {
        if (!point.enable) continue;
        std::string above = own;
        for (size_t steps = 0; !above.empty() && steps <= m_points.size(); ++steps) {  // a ring ends, too
            if (above == id) return true;
            const auto next = m_points.find(above);
            above = next == m_points.end() ? "" : next->second.parent;
        }
    }
    return false;
}

void XwRedPoint::Started() { Refresh(); }

void XwRedPoint::Update() {
    if (Time::Real() - m_checked >= 1) Refresh();
}

void XwRedPoint::Refresh() {
    m_checked = Time::Real();
    SetActive(view, !key.empty() && checkEnable(key));
}
