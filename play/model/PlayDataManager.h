#pragma once

#include <memory>
#include <span>
#include <vector>

#include "core/pool/Pool.h"
#include "core/utils/Singleton.h"
#include "engine/base/OrderedMap.h"
#include "play/model/ElementData.h"
#include "play/model/PlayLevelConfig.h"

namespace Data::Play::Config {
class IPlayStageLoader;
}

namespace Data::Play {

// Owner of the level in progress: it makes the board, the launcher and the bullet
// generator and reads the level file, counts the moves left, and collects the buffs
// that eliminations set off until the buff command plays them. Made once; a new
// game and a restored save only reload it.
class PlayDataManager : public Utils::Singleton<PlayDataManager> {
public:
    using BuffEffects = Engine::OrderedMap<::Pool::Ref<Element::ElementData>, std::vector<BuffEffect>>;

    int MoveNum = 0;         // ChangeMove
    bool IsGameEnd = true;   // no game is running
    bool IsPreShow = false;  // rules only, nothing is shown

    PlayDataManager();
    ~PlayDataManager();
    void Init();
    void Release();
    void Reload();                   // empties board and launcher
    void InitPlayStageConfigData();  // takes the level file over from the configuration
    void SetStageLoader(std::unique_ptr<Config::IPlayStageLoader> loader);

    void ChangeMove(bool isPreShow, int offset, bool isSet);  // nothing in a preview; never below 0
    bool IsMoveUseUp() const { return MoveNum < 1; }
    bool IsMoveWarning() const;

    Config::PlayLevelConfig GetPlayLevelConfig(int id) const;
    const Config::ItemDesc* GetItemDesc(int index) const;
    // The colours of a two-colour cell: its bits name places in the level's colour range.
    static ItemColor GetItemDescColor(ItemColor color, std::span<const ItemColor> range);

    void AddBuffEffect(Element::ElementData& element, BuffEffect effect);
    void ClearBuffEffect() { buffEffects_.Clear(); }
    const BuffEffects& GetEffectList() const { return buffEffects_; }

private:
    std::unique_ptr<Config::IPlayStageLoader> loader_;
    BuffEffects buffEffects_;
};

}  // namespace Data::Play
