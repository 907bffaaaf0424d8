// The training room of a house: creatures on its cushions gain experience over time.
#pragma once
#include "CardPtr.h"
#include "Component.h"
#include "RowPtr.h"
#include "home_land_training.h"

class KitGrid;
class KitLabel;
class XwCardTicks;
class XwUICharacterBaseSlot;

// A cushion: occupied, free, or not bought yet.
class PetHomeItemSlot : public Component {
public:
    void ReceptionData(int seatId, const FosterInfo* foster);  // null: not bought yet
    int GetSeatId() const { return m_ID; }
    CreatureId GetCard() const { return m_Card; }

private:
    int m_ID = 0;
    CreatureId m_Card;
    Ref<XwUICharacterBaseSlot> slot;
    Ref<Object> m_ItemBtn, m_free;
    XW_TEMPLATE(PetHomeItemSlot, Component, slot, m_ItemBtn, m_free)
};

class PetHomeTrainCabinWindow : public Component {
public:
    static void CreatWindow();

protected:
    void Created() override;

private:
    template <class Reply>
    void OnChanged(const Reply& reply) {
        if (reply.info) SetData(*reply.info);
    }
    void Ask();
    void OnAll(const GetAllTrainingListInfoSC& all);
    void SetData(const TrainingInfo& info);
    void Refresh();
    void OnClikfoster(CreatureId cardId);
    void ElfCenterRuning1();
    RowPtr<FosterInfo> GetFoster(CreatureId cardId) const;

    void OnClickSelect(Object& seat);
    void OnClickTtemBtn(Object& button);
    void OnClickLeftBtn();    // opens the selection of creatures
    void OnclickEnterGame();  // confirms the selection
    void CancelListen();

    TrainingInfo TrainingInfoData;  // houseId 0: not received yet
    CreatureId M_Stroke;            // creature whose progress is shown; 0: none
    Ref<KitGrid> m_LeftGrid;
    Ref<Object> m_TrainCabin, m_EnterGame, m_details;
    Ref<XwCardTicks> m_ticks;
    Ref<XwUICharacterBaseSlot> m_BgShading;
    Ref<KitLabel> m_BeforeLV, m_AfterLV, m_ToObtain, m_Time;
    XW_TEMPLATE(PetHomeTrainCabinWindow, Component, m_LeftGrid, m_TrainCabin, m_EnterGame, m_details, m_ticks,
                m_BgShading, m_BeforeLV, m_AfterLV, m_ToObtain, m_Time, OnClickSelect, OnClickTtemBtn, OnClickLeftBtn,
                OnclickEnterGame, CancelListen)
};
