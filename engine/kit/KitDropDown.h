// Shows one of several texts. A tap opens a list to choose another one.
//
//     <DropDown ref="m_order" items="by level,by name"/>      see Common/DropDown.xml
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
    void SetText(const std::string& newText);  // calls onChange if the text changes
    std::function<void(const std::string&)> onChange;
    void Open(bool open);

protected:
    void Created() override;
    void Update() override;
    void Clicked() override;

    std::string text;
    std::vector<std::string> items;  // in templates separated by commas
    Ref<KitLabel> label;
    Ref<KitGrid> list;  // hidden while closed
    Ref<Object> row;    // hidden, copied for each row: a button with a label

private:
    bool m_touched = false;
    XW_TEMPLATE(KitDropDown, KitTouched, text, items, label, list, row)
};
