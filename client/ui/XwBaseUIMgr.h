// Base class for managers of named UIs. Managers live as long as the session. Many UIs need none: use one only for what
// must outlive the window.
//
//     class XwGuildMgr : public XwBaseUIMgr { public: XwGuildMgr() : XwBaseUIMgr("XwGuild") {} ... };
//     XW_UI_MANAGER(XwGuildMgr)             // in the source; creates it, so that it is notified when its UI opens
//     XwUISystem::Mgr<XwGuildMgr>()         // returns the manager
#pragma once
#include <string>
#include <typeindex>
#include <vector>

#include "Ref.h"

class XwBaseUIMgr : public RefTarget {
public:
    explicit XwBaseUIMgr(std::string uiName) : m_uiName(std::move(uiName)) {}
    virtual ~XwBaseUIMgr() = default;
    virtual void Init() {}   // the UI has been loaded
    virtual void Open() {}   // it is shown, for the first time or again
    virtual void Close() {}  // it has been hidden or deleted
    virtual void CloseUI();  // deletes the UI
    const std::string& GetUIName() const { return m_uiName; }

private:
    std::string m_uiName;
};

struct XwUIManagerMaker {
    std::type_index type;
    XwBaseUIMgr* (*make)();
    static std::vector<XwUIManagerMaker>& All();
    struct Register {
        explicit Register(const XwUIManagerMaker& maker) { All().push_back(maker); }
    };
};
#define XW_UI_MANAGER(T) \
    static const XwUIManagerMaker::Register s_make##T({typeid(T), []() -> XwBaseUIMgr* { return new T; }});
