// The red dot of a button that is lit while something waits behind it, or behind anything that lies below it:
//
//     XwRedPoint::Register("taskDayGet", "taskDayBtn", true);   // lights both, and what taskDayBtn lies below
//     <RedPoint key="taskDayBtn" at="92 26"/>                   // in the button
#pragma once
#include <map>
#include <string>

#include "Component.h"

class XwRedPoint : public Component {
public:
    // A point below another one, which need not be registered, or below none. Registering it again moves it.
    static void Register(const std::string& id, const std::string& parent, bool enable);
    static void Unregister(const std::string& id);              // what lies below it stays
    static void SetEnable(const std::string& id, bool enable);  // registered ones only
    static bool checkEnable(const std::string& id);
    static void Release();  // forgets all of them

    void setRedId(const std::string& id) { key = id; }
    void Refresh();  // at once; by itself it looks once a second

protected:
    void Started() override;
    void Update() override;

private:
    struct Point {
        std::string parent;
        bool enable = false;
    };
    static inline std::map<std::string, Point> m_points;

    std::string key;
    Ref<Object> view;
    float m_checked = 0;  // real time
    XW_TEMPLATE(XwRedPoint, Component, key, view)
};
