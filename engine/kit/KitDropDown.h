// Shows one of several texts and offers the others when it is touched.
//
//     <DropDown ref="m_order" items="by level,by name"/>      Common/DropDown has the looks
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "KitBox.h"

class KitGrid;
class KitLabel;

class KitDropDown : public KitTouched {
public:
    void SetItems(std::vector<std::string> texts);
    const std::string& GetText() const { return text; }
    void SetText(const std::string& newText);  // tells onChange when it really changes
    std::function<void(const std::string&)> onChange;
    void Open(bool open);

protected:
    void Created() override;
    void Update() override;
    void Clicked() override;

    std::string text;
    std::vector<std::string> items;  // "one,two" in templates
    Ref<KitLabel> label;
    Ref<KitGrid> list;  // hidden while closed
    Ref<Object> row;    // the hidden pattern of a row: a button with a label

private:
    bool m_touched = false;
    XW_TEMPLATE(KitDropDown, KitTouched, text, items, label, list, row)
};
