// An enemy that stands in the field.
#pragma once
#include "XwCharacterControllerBase.h"

class XwEnemyController : public XwCharacterControllerBase {
public:
    void Init(const Enemy& enemy, int style);  // 1, or 2 in a war of guilds
    int GetEnemyId() const;                    // of the server
    int GetLocalEnemyId() const;               // of the table

    XW_TEMPLATE(XwEnemyController, XwCharacterControllerBase)
};
