#include "ActionControl.h"

#include "CameraMgr.h"
#include "DialogueMgr.h"
#include "Engine.h"
#include "KitCamera.h"
#include "Log.h"
#include "PixelCameraFollow.h"
#include "PixelSceneMgr.h"
#include "Template.h"
#include "Texts.h"
#include "UICinema.h"
#include "UIDialoguePopup.h"
#include "XwCharacterControllerMgr.h"
#include "XwMainPlayerController.h"
#include "XwNpcControllerBase.h"
#include "XwOtherPlayerController.h"
#include "XwUtils.h"
#include "tile_map.h"

namespace CoreDialogue {

using Figure = Ref<XwCharacterControllerBase>;

static DialogueMgr& Manager() { return *DialogueMgr::Instance; }
static void LogError(const char* what, const std::string& name = "") {
    Log::Error(Format("[{0}]{1}{2}", Time::FrameCount(), what, name));
}

Figure F_GetEntityControl(const std::string& npcName) {
    if (npcName == "Self") return XwMainPlayerController::m_self;
    if (const auto created = Manager().v_AllCloneEntity.find(npcName); created != Manager().v_AllCloneEntity.end())
        return created->second;
    for (const Figure& figure : Engine::FindAll<XwCharacterControllerBase>(false))
        if (figure->GetObject().GetName() == npcName) return figure;
    LogError("为什么没有相应的实体控件呢?npcName:", npcName);
    return {};
}

void ShowInterface(bool visible) {
    Refs<KitCamera>& hidden = Manager().m_SetCameraList;
    if (!visible && hidden.empty()) {
        hidden = KitCamera::All();
        std::erase(hidden, CameraMgr::SharedInstance()->Camera());
    }
    for (const Ref<KitCamera>& camera : hidden)
        if (camera) camera->SetEnabled(visible);
    if (visible) hidden.clear();
}

namespace {

// ---- Figures

struct ActionControl_NPCMove : ActionControl {
    explicit ActionControl_NPCMove(const ActionMode_NPCMove& mode)
        : m_Control(F_GetEntityControl(mode.v_NpcName)), m_facing(mode.v_Dicretion) {
        if (!m_Control) {
            Finish();
            return;
        }
        m_OldPos = m_Control->GetObject().GetPosition();
        m_OldDirection = m_Control->GetCurrDirection();
        m_Control->StartAutoNavigate(mode.v_TargetPos, Callback(this, &ActionControl_NPCMove::Arrived));
    }
    void Arrived() {
        Face(m_facing);
        Finish();
    }
    void Face(PXDirection direction) {
        if (!m_Control || direction < PXDirection::E_DOWN) return;
        m_Control->SetCurrDirection(direction);
        m_Control->PlayIdleAnimation();
    }
    void F_Cancel() override {
        if (!m_Control) return;
        m_Control->StopMove();
        m_Control->GetObject().SetPosition(m_OldPos);
        m_Control->SetCurrRow(int(std::abs(m_OldPos.y)));
        m_Control->SetCurrCol(int(std::abs(m_OldPos.x)));
        Face(m_OldDirection);
    }
    Figure m_Control;
    PXDirection m_facing, m_OldDirection{};
    Vec3 m_OldPos;
};

struct ActionControl_NPCDialogue : ActionControl {
    ActionControl_NPCDialogue(const std::string& who, const std::string& text, int milliseconds)
        : m_DialogueControl(UIDialoguePopup::F_Create(F_GetEntityControl(who), text, milliseconds,
                                                      Callback<>(this, [this] { Finish(); }))) {
        if (!m_DialogueControl) Finish();
    }
    void F_Cancel() override { Destroy(m_DialogueControl); }
    Ref<UIDialoguePopup> m_DialogueControl;
};

void F_DestroyNPC(const std::string& npcName) {
    const auto created = Manager().v_AllCloneEntity.find(npcName);
    if (created == Manager().v_AllCloneEntity.end()) return LogError("为什么要移除的NPC不在npcName：", npcName);
    Destroy(created->second);
    Manager().v_AllCloneEntity.erase(created);
}

struct ActionControl_NPCCreate : ActionControl {
    explicit ActionControl_NPCCreate(const ActionMode_NPCCreate& mode) {
        Finish();
        if (Manager().v_AllCloneEntity.contains(mode.v_NpcName))
            LogError("为什么会创建之前的有过的实体?npcName：", mode.v_NpcName);
        else if (!PixelSceneMgr::Instance) LogError("地图挂载对象都没有?");
        else Create(mode);
    }
    void Create(const ActionMode_NPCCreate& mode) {
        PixelMapNpcInfo place;
        PixelMapObjectInfo& spot = place.m_npcInfo.make();
        spot.m_id = XwUtils::ParseInt(mode.v_NpcName);
        spot.m_x = mode.v_TargetPos.x;
        spot.m_y = mode.v_TargetPos.y;
        spot.m_row = int(std::abs(mode.v_TargetPos.y));
        spot.m_col = int(std::abs(mode.v_TargetPos.x));
        spot.m_value = int(mode.v_Dicretion);
        const Figure npc = XwCharacterControllerMgr::CreateNpcEntity(place, &PixelSceneMgr::Instance->GetObject(), {});
        if (npc) Manager().v_AllCloneEntity[m_NpcName = mode.v_NpcName] = npc;
    }
    void F_Cancel() override {
        if (Manager().v_AllCloneEntity.contains(m_NpcName)) F_DestroyNPC(m_NpcName);
    }
    std::string m_NpcName;  // empty if no NPC was created
};

struct ActionControl_NPCDestroy : ActionControl {
    explicit ActionControl_NPCDestroy(const ActionMode_NPCDestroy& mode) {
        F_DestroyNPC(mode.v_NpcName);
        Finish();
    }
};

struct ActionControl_NPCVisible : ActionControl {
    explicit ActionControl_NPCVisible(const ActionMode_NPCVisible& mode) : m_players(mode.v_OtherPlayerVisible) {
        ShowPlayers(m_players);
        ShowNpcs(mode.v_OtherNPCVisible);
        Finish();
    }
    void F_Cancel() override {
        ShowNpcs(true);
        ShowPlayers(!m_players);
    }
    static void ShowPlayers(bool visible) {
        constexpr uint32_t OTHER_PLAYERS = 1 << 12 | 1 << 15;  // mask of their layers
        const auto& eye = CameraMgr::SharedInstance()->Camera();
        eye->SetMask(visible ? eye->GetMask() | OTHER_PLAYERS : eye->GetMask() & ~OTHER_PLAYERS);
    }
    static void ShowNpcs(bool visible) {
        Refs<Object>& hidden = Manager().m_otherNpcs;
        if (hidden.empty())
            for (const auto& npc : Engine::FindAll<XwNpcControllerBase>(false)) hidden.push_back(&npc->GetObject());
        for (const Ref<Object>& npc : hidden) SetActive(npc, visible);
        if (visible) hidden.clear();
    }
    bool m_players;
};

// ---- The interface

struct ActionControl_UISet : ActionControl {
    explicit ActionControl_UISet(const ActionMode_UISet& mode) : m_IsVisible(mode.v_IsVisible) {
        ShowInterface(m_IsVisible);
        Finish();
    }
    void F_Cancel() override { ShowInterface(!m_IsVisible); }
    bool m_IsVisible;
};

struct ActionControl_UICinema : ActionControl {
    explicit ActionControl_UICinema(const ActionMode_UICinema& mode) : m_IsOpen(mode.v_IsOpen) {
        Open(m_IsOpen);
        Finish();
    }
    void F_Cancel() override { Open(!m_IsOpen); }
    static void Open(bool open) {
        if (!open) UICinema::F_Close();
        ShowInterface(!open);
        if (open) UICinema::F_Create(&DialogueMgr::F_Exit);
    }
    bool m_IsOpen;
};

// ---- The camera

Vec3 Eye() { return CameraMgr::SharedInstance()->GetObject().GetPosition(); }
void PlaceEye(Vec3 place) { CameraMgr::SharedInstance()->LookAt(place); }

struct ActionControl_CameraMove : ActionControl {
    explicit ActionControl_CameraMove(const ActionMode_CameraMove& mode) : m_OldPos(Eye()) {
        PixelCameraFollow::F_SetState(false);
        m_MoveControl =
            PixelCameraMove::F_Move(mode.v_TargetPos, mode.v_SpendTime, Callback<>(this, [this] { Finish(); }));
    }
    void F_Cancel() override {
        if (m_MoveControl) Object::Remove(m_MoveControl);
        PlaceEye(m_OldPos);
    }
    Vec3 m_OldPos;
    Ref<PixelCameraMove> m_MoveControl;
};

struct ActionControl_CameraReset : ActionControl {
    ActionControl_CameraReset() : m_OldPos(Eye()) {
        Finish();
        auto& recorded = Manager().v_RecordPos;
        if (recorded.empty()) {
            LogError("为什么要重置的回位的坐标都没有记录呢?");
            return;
        }
        PlaceEye(PixelCameraMove::F_GetMovePos(recorded.back()));
        recorded.pop_back();
    }
    void F_Cancel() override { PlaceEye(m_OldPos); }
    Vec3 m_OldPos;
};

struct ActionControl_CameraRecord : ActionControl {
    ActionControl_CameraRecord() {
        Manager().v_RecordPos.push_back(m_RecordPos);
        Finish();
    }
    void F_Cancel() override {
        auto& recorded = Manager().v_RecordPos;
        if (!recorded.empty() && recorded.back() == m_RecordPos) recorded.pop_back();
    }
    const Vec3 m_RecordPos = Eye();
};

struct ActionControl_CameraBind : ActionControl {
    explicit ActionControl_CameraBind(const ActionMode_CameraBind& mode) : m_OldCameraPos(Eye()) {
        const Figure who = F_GetEntityControl(mode.v_BindNpcName);
        if (who) PixelCameraFollow::F_FollowEntity(&who->GetObject(), Callback<>(this, [this] { Finish(); }));
        else Finish();
    }
    void F_Cancel() override {
        PixelCameraFollow::F_SetState(false);
        PlaceEye(m_OldCameraPos);
    }
    Vec3 m_OldCameraPos;
};

// ---- Effects

struct ActionControl_EffectPlay : ActionControl {
    explicit ActionControl_EffectPlay(const ActionMode_EffectPlay& mode)
        : m_EffectObj(Make("Effects/" + mode.v_EffectName)) {
        if (!m_EffectObj) LogError("为什么没有相应的特效对象:mode.v_EffectPath:", "Effects/" + mode.v_EffectName);
        else m_EffectObj->SetPosition(mode.v_Pos);
        if (!m_EffectObj || mode.v_LiveTime <= 0) Finish();
        else Engine::Host().StartRoutine(Wait(this, mode.v_LiveTime));
    }
    static Routine Wait(Ref<ActionControl_EffectPlay> self, float seconds) {
        co_await Seconds(seconds);
        if (!self) co_return;
        Destroy(self->m_EffectObj);
        self->Finish();
    }
    void F_Cancel() override { Destroy(m_EffectObj); }
    Ref<Object> m_EffectObj;
};

template <class Control, class... A>
std::unique_ptr<ActionControl> New(A&&... arguments) {
    return std::make_unique<Control>(std::forward<A>(arguments)...);
}
struct CommandStarter {
    using Control = std::unique_ptr<ActionControl>;
    Control operator()(const ActionMode_NPCMove& mode) const { return New<ActionControl_NPCMove>(mode); }
    Control operator()(const ActionMode_NPCDialogue& mode) const {
        constexpr int TIME_PER_LINE = 1600;  // milliseconds per line; half of that is too short to read it
        return New<ActionControl_NPCDialogue>(mode.v_NpcName, mode.v_Context, TIME_PER_LINE);
    }
    Control operator()(const ActionMode_NPCAct& mode) const {
        return New<ActionControl_NPCDialogue>(mode.v_NpcName, "我要开始表演了", 1500);
    }
    Control operator()(const ActionMode_NPCCreate& mode) const { return New<ActionControl_NPCCreate>(mode); }
    Control operator()(const ActionMode_NPCDestroy& mode) const { return New<ActionControl_NPCDestroy>(mode); }
    Control operator()(const ActionMode_UISet& mode) const { return New<ActionControl_UISet>(mode); }
    Control operator()(const ActionMode_UICinema& mode) const { return New<ActionControl_UICinema>(mode); }
    Control operator()(const ActionMode_CameraMove& mode) const { return New<ActionControl_CameraMove>(mode); }
    Control operator()(const ActionMode_CameraReset&) const { return New<ActionControl_CameraReset>(); }
    Control operator()(const ActionMode_CameraRecord&) const { return New<ActionControl_CameraRecord>(); }
    Control operator()(const ActionMode_CameraBind& mode) const { return New<ActionControl_CameraBind>(mode); }
    Control operator()(const ActionMode_EffectPlay& mode) const { return New<ActionControl_EffectPlay>(mode); }
    Control operator()(const ActionMode_NPCVisible& mode) const { return New<ActionControl_NPCVisible>(mode); }
};

}  // namespace

std::unique_ptr<ActionControl> ActionControl::Begin(const IActionMode& mode) {
    return std::visit(CommandStarter(), mode);
}

}  // namespace CoreDialogue
