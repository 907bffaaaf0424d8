// An enemy that stands in the field.
#pragma once
#include "XwCharacterControllerBase.h"

class XwEnemyController : public XwCharacterControllerBase {
public:
    int GetEnemyId() const;       // of the server
    int GetLocalEnemyId() const;  // of the table

    XW_TEMPLATE(XwEnemyController, XwCharacterControllerBase)
};
