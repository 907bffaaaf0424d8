// Evolution lines and their branches.
#include "Log.h"
#include "XwCharacterDataMgr.h"

namespace {

using Mgr = XwCharacterDataMgr;
using Species = Mgr::Species;
using Line = std::vector<SpeciesId>;

bool Has(const Line& line, SpeciesId id) { return std::ranges::count(line, id) > 0; }

RowPtr<Species> Find(SpeciesId id) {
    const auto species = id < 1 ? nullptr : Mgr::GetLocalCharacter(id);
    if (id >= 1 && !species) Log::Error("不存在这个宠物cardId:" + std::to_string(id));
    return species;
}

void AddEarlier(SpeciesId id, Line& line) {
    const auto species = Find(id);
    if (!species) return;
    for (const Species& other : Mgr::GetLocalCharacterList()) {
        if ((other.m_superiorId != id && other.m_id != species->m_prePetId) || Has(line, other.m_id)) continue;
        line.insert(line.begin(), other.m_id);
        AddEarlier(other.m_id, line);
    }
}

void AddLater(SpeciesId id, Line& line) {
    const auto species = Find(id);
    if (!species || species->m_superiorId == 0 || Has(line, species->m_superiorId)) return;
    if (!Mgr::GetLocalCharacter(species->m_superiorId)) return;
    line.push_back(species->m_superiorId);
    AddLater(species->m_superiorId, line);
}

// Adds the species, its later forms, and UNKNOWN_PET for each form that isn't revealed yet.
void AddFrom(SpeciesId id, Line& line) {
    line.push_back(id);
    AddLater(id, line);
    const auto last = Find(line.back());
    if (last && last->m_superiorId == 0 && last->m_nextPetShow > 0)
        line.insert(line.end(), size_t(last->m_nextPetShow), Mgr::UNKNOWN_PET);
}

// Finds the last form of a line that branches off another form: its index in the line, and its row.
std::pair<size_t, RowPtr<Species>> FindBranch(const Line& line) {
    for (size_t i = line.size(); i-- > 0;)
        if (const auto species = Mgr::GetLocalCharacter(line[i]); species && species->m_prePetId) return {i, species};
    return {};
}

SpeciesId GetFormBefore(const Line& line, size_t branch) { return line[branch == 0 ? 0 : branch - 1]; }

}  // namespace

const Species& Mgr::GetLocalHighestCharacter(const Species& species) {
    const Species* last = &species;
    std::set<SpeciesId> seen;  // in case the table has a cycle
    while (last->m_superiorId >= 1 && seen.insert(last->m_id).second) {
        const auto next = GetLocalCharacter(last->m_superiorId);
        if (!next) break;
        last = &*next;
    }
    return *last;
}

Line Mgr::GetPetModeEvolutionList(SpeciesId petId) {
    const auto& table = GetLocalCharacterList();
    const auto own = std::ranges::find(table, petId, &Species::m_id);
    if (own == table.end()) return {};
    // The forms of a line are consecutive rows of the table. Only the last one has no next form.
    auto first = own, last = own;
    while (first != table.begin() && std::prev(first)->m_superiorId != 0) --first;
    while (last->m_superiorId != 0 && std::next(last) != table.end()) ++last;
    Line line;
    for (auto species = first; species <= last; ++species) line.push_back(species->m_id);
    return line;
}

Line Mgr::GetPetModeNameList(SpeciesId petId) {
    constexpr size_t SHOWN = 3;
    Line line = GetPetModeEvolutionList(petId);
    if (line.size() <= SHOWN) return line;
    const size_t own = size_t(std::ranges::find(line, petId) - line.begin());
    const size_t first = own < SHOWN ? 0 : own - SHOWN + 1;
    return {line.begin() + long(first), line.begin() + long(first + SHOWN)};
}

Line Mgr::F_GetAllPetModeNameList(SpeciesId petId) {
    Line line;
    AddEarlier(petId, line);
    AddFrom(petId, line);
    return line;
}
Line Mgr::F_GetAllPetModeNameListByBranchId(SpeciesId petId) {
    const auto species = Find(petId);
    if (!species) return {};
    if (species->m_prePetId == 0) return F_GetAllPetModeNameList(petId);
    Line line;
    AddEarlier(species->m_prePetId, line);
    line.push_back(species->m_prePetId);
    AddFrom(petId, line);
    return line;
}

std::pair<SpeciesId, SpeciesId> Mgr::IsHaveBranchId(const Line& line) {
    const auto branch = FindBranch(line).second;
    return branch ? std::pair(branch->m_id, branch->m_prePetId) : std::pair<SpeciesId, SpeciesId>();
}

std::pair<SpeciesId, Line> Mgr::F_GetBranchList(SpeciesId petId, const Line& line) {
    const auto [place, branch] = FindBranch(line);
    if (!branch) return {};
    std::pair<SpeciesId, Line> choice{GetFormBefore(line, place), {}};
    size_t own = 0;
    for (size_t i = 0; i < line.size(); ++i)
        if (line[i] == petId) own = i;
    if (own < place)
        for (const Species& species : GetLocalCharacterList())
            if (species.m_prePetId == branch->m_prePetId) choice.second.push_back(species.m_id);
    return choice;
}

bool Mgr::F_IsBranchCard(SpeciesId petId, const Line& line) {
    const auto [place, branch] = FindBranch(line);
    return branch && GetFormBefore(line, place) == petId;
}
