// The named UIs, which are windows that are opened by name, and the popups above them.
//
//     XwUISystem::Instance->ShowUI("XwMailbox");
//
// For other objects, use Make("Windows/XwItemIcon", parent) or Copy(original, parent); to animate them, KitTween.h.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "Component.h"
#include "XwBaseUIMgr.h"

class KitTexture;

class XwUISystem : public Component {
public:
    static inline Ref<XwUISystem> Instance;
    Ref<Object> parentTran;  // the parent of windows and popups

    // ---- Named UIs. The name is also that of the template in Windows/.
    void ShowUI(const std::string& uiName);   // loads and opens it, or shows why it isn't available yet
    void OpenUI(const std::string& uiName);   // shows a hidden one again
    void CloseUI(const std::string& uiName);  // hides it
    void DelUI(const std::string& uiName);    // destroys it
    bool IsOpen(const std::string& uiName) const;
    Ref<Object> GetUI(const std::string& uiName) const;  // including hidden ones
    void BackStart();                                    // closes what the main screen has opened
    template <class T>
    static T& Mgr() {  // returns the manager of this class
        return static_cast<T&>(Instance->GetMgr({typeid(T), []() -> XwBaseUIMgr* { return new T; }}));
    }

    // ---- Popups: small windows above the current one. Only the newest is visible.
    Ref<Object> ShowPopUpWindow(const std::string& name, const Ref<Object>& parent);
    Ref<Object> GetPopUpObj(const std::string& name) const;
    void ClosePopUpWindow(const std::string& name);

    static void SetAbTxture(const Ref<KitTexture>& texture, const std::string& name);  // a banner; default if missing

    // For the source of a window that isn't always available. `refuse` returns the reason, or "" if it may open.
    //     static const XwUISystem::Gate s_gate("XwShop", [] { return IsClosed() ? Text("FUNC_NOT_OPEN") : ""; });
    struct Gate {
        Gate(const char* uiName, std::string (*refuse)());
    };

    void ClearSystemData();  // for the login scene: destroys all named UIs and popups
    void ResetData();        // replaces all managers by new ones for the next player

protected:
    void Created() override;

private:
    struct NamedUI {
        Ref<Object> object;
        bool open = false;
    };
    struct PopUp {
        std::string name;
        Ref<Object> object;
    };
    XwBaseUIMgr& GetMgr(const XwUIManagerMaker& maker);
    XwBaseUIMgr* FindMgr(const std::string& uiName) const;
    void CloseAllUI();

    std::map<std::string, NamedUI> uiObjs;
    std::map<std::type_index, std::unique_ptr<XwBaseUIMgr>> uiMgrs;
    std::vector<PopUp> m_popups;  // newest last

    XW_TEMPLATE(XwUISystem, Component)
};
