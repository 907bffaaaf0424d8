// A page of the creature window: players' comments about the species, each with the moves and the carried item that the
// author recommends.
#pragma once
#include "XwCharacterPage.h"
#include "creature_comments.h"

class KitGrid;
class KitInput;
class KitLabel;
class KitSprite;
class XwGetCharacterSkillInfo;
class XwUIItemBaseSlot;

class XwPetCommentPanel : public XwCharacterPage {
public:
    void Show(const CardPtr& card) override;
    void Vote(const CommentInfo& comment, EComOpType vote, const char* done);  // done: text key of the confirmation

protected:
    void Created() override;

private:
    void OnComments(const GetCardCommentInfosSC& reply);
    void OnPosted();
    void OnVoted();
    void OnClickGoComt();
    void Ask();

    SpeciesId m_cardId;  // of the species
    const char* m_done = "";
    Ref<class CommentPanel> m_commentPanel;
    Ref<KitGrid> m_uiGrid;
    Ref<Object> m_objNotComt, m_commentTip;
    XW_TEMPLATE(XwPetCommentPanel, XwCharacterPage, m_uiGrid, m_objNotComt, m_commentTip, OnClickGoComt)
};

class PetComtItem : public Component {
public:
    void UpdateInfo(SpeciesId cardId, const CommentInfo& comment);

private:
    void OnClickLikeOrNega(EComOpType vote, const char* done, const char* doneBefore);
    void OnLike() { OnClickLikeOrNega(EComOpType::LIKES, "COMMENT_LIKED", "COMMENT_LIKED_BEFORE"); }
    void OnNega() { OnClickLikeOrNega(EComOpType::TREAD_ON, "COMMENT_DISLIKED", "COMMENT_DISLIKED_BEFORE"); }
    void OnReport() { OnClickLikeOrNega(EComOpType::REPORT, "COMMENT_REPORTED", "COMMENT_REPORTED_BEFORE"); }
    void OnRemove();
    void OnAuthor();

    SpeciesId m_cardId;
    CommentInfo m_commentInfo;
    Ref<KitLabel> m_lblName, m_lblDesc, m_lblLike, m_lblNega, m_skills;
    Ref<KitSprite> m_bgLike, m_bgNega, m_bgReport;
    Ref<Object> m_remove;
    Ref<XwUIItemBaseSlot> m_equipSlot;
    XW_TEMPLATE(PetComtItem, Component, m_lblName, m_lblDesc, m_lblLike, m_lblNega, m_skills, m_bgLike, m_bgNega,
                m_bgReport, m_remove, m_equipSlot, OnLike, OnNega, OnReport, OnRemove, OnAuthor)
};

// Writes a comment: a text, an item to carry, up to four moves.
class CommentPanel : public Component {
public:
    static Ref<CommentPanel> Create(SpeciesId cardId);
    void CloseWindow();

protected:
    void Created() override;

private:
    void SetAllSkill();
    void OnClickSkill(Object& row);
    void ShowSkill(int skillId);
    void OnClickEquip();
    void OnEquip(int itemId);
    void OnClickCommentPet();

    SpeciesId m_cardId;
    int m_equipId = 0;
    std::vector<int> m_hasSkillId;
    Ref<KitInput> m_uiInput;
    Ref<KitGrid> m_allGridSkill;
    Ref<XwUIItemBaseSlot> m_equipSlot;
    Ref<XwGetCharacterSkillInfo> m_skillDes;
    XW_TEMPLATE(CommentPanel, Component, m_uiInput, m_allGridSkill, m_equipSlot, m_skillDes, OnClickSkill, OnClickEquip,
                OnClickCommentPet, CloseWindow)
};
