// Effects on the sides of the field: screens, rooms, terrains, traps. A new battle starts without any.
#pragma once
#include <memory>
#include <vector>

#include "Ref.h"
#include "XwSingleton.h"

class XwCharacterEntity;

class XwFieldBuffer {
public:
    int m_bufferType = 0;  // XwFieldBufferType
    int m_durationRound = 0, m_startRound = 0;
    int m_level = 1;  // how many times it was created
    Ref<XwCharacterEntity> m_creater;

    void ResetDuration(int duration, int startRound);
    bool IsTimeOut(int turn) const { return turn >= m_durationRound + m_startRound - 1; }
};

class XwFieldBufferMgr : public XwSingleton<XwFieldBufferMgr> {
public:
    // clang-format off
    enum XwFieldBufferType : int {
#include "XwFieldBufferMgr_XwFieldBufferType.inc"
    };
    // clang-format on

    void Init();              // must be called when the sides of a battle have been created
    void CreateBufferDict();  // creates the sides anew, without effects

    // Sides are identified by battle index. Creating a room that exists already ends it and returns null.
    XwFieldBuffer* CreateFieldBuffer(int battleIndex, int type, int duration, int turn,
                                     const Ref<XwCharacterEntity>& creator);
    XwFieldBuffer* GetFieldBuffer(int battleIndex, int type);
    bool IsFindBuffer(int battleIndex, int type) { return GetFieldBuffer(battleIndex, type); }
    bool IsExistBuffer(int type);  // on any side
    void RemoveFieldBuffer(int battleIndex, int type);
    void ClearBufferAllSide(int type);

    // Applies traps and other effects to a creature that enters the field.
    static void DoAppearProc(XwCharacterEntity& who, bool isBatonPass);

private:
    void TurnEnd(int turn);
    void BattleEndFieldBufferClose();

    struct Side {
        int battleIndex;
        std::vector<std::unique_ptr<XwFieldBuffer>> list;  // oldest first
    };
    std::vector<Side> m_sides;  // ordered by battle index
};
