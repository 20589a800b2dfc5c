#pragma once

// Size and scale of the board being played. Every level sets them from its
// width: a narrower board has larger bubbles and shows fewer rows.
namespace Logic::Play {

class PlayDefine {
public:
    static inline int GridX = 11;  // cells of an even row
    static inline int GridY = 20;  // rows
    static inline int CellCount = GridX * GridY;
    static inline float InnerRadius = 0.577f;  // of a cell, in board units
    static inline float BoardWidth = 1.2f;
    static inline float RararaScale = 1;  // size of a bubble; 1 on a board of 11 cells
    static inline int MaxLineVisible = 11;

    static void Init();
    static void ChangeGridXy(int x, int y);
};

}  // namespace Logic::Play
