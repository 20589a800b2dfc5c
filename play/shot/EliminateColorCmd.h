#pragma once

#include <vector>

#include "play/model/TimedCmd.h"
#include "play/shot/Match.h"

namespace Logic::Play::PlayCmd {

// Removes bubbles of one colour around the cell where the bullet landed.
class EliminateColorCmd : public TimedCmd {
public:
    void Init(Data::Play::Grid::ElementList elements, Utils::Hex center, Data::Play::ItemColor color);

    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

private:
    Data::Play::Grid::ElementList elements_;
    Utils::Hex center_;
    Data::Play::ItemColor color_ = Data::Play::ItemColor::None;
    Match match_;
};

// The same for several landed bullets at once. Of the neighbours only clones answer.
class EliminateManyColorCmd : public TimedCmd {
public:
    void Init(const std::vector<Data::Play::Grid::ElementList>& elements, const std::vector<Utils::Hex>& centers,
              const std::vector<Data::Play::ItemColor>& colors);

    void OnExecute() override;
    void OnViewExecute() override;
    void Clear() override;

protected:
    struct Part {
        Data::Play::Grid::ElementList elements;
        Utils::Hex center;
        Data::Play::ItemColor color;
        Match match = {};
    };
    std::vector<Part> parts_;
};

}  // namespace Logic::Play::PlayCmd
