#pragma once

#include "core/config/Conf.h"

// StageID is always the id of a level in the level file.
namespace Config {

// One row per main level, from 1 on without a gap. Later levels repeat the range RepeatLevel of ConfCommon.
struct ConfStage : Conf<ConfStage> {
    int ID = 0, StageID = 0;
    Data::Level::LevelMode DifficultLv{};
    int Move = 0, ScoreLv = 0;
    std::vector<int> ScoreStar;  // the score that each star takes
    FIELDS(ID, StageID, DifficultLv, Move, ScoreLv, ScoreStar)
};

// Bonus levels of the daily quest and word levels; ConfCommon tells which ids are which.
struct ConfSpecialStage : Conf<ConfSpecialStage> {
    int ID = 0, StageID = 0, Move = 0, Type = 0;
    std::vector<ConfigIdCount> Reward;
    FIELDS(ID, StageID, Move, Type, Reward)
};

// Special levels that are offered for a limited time.
struct ConfSpecialInsertStage : Conf<ConfSpecialInsertStage> {
    int ID = 0;
    std::string StartTime, EndTime;
    int Type = 0;
    std::vector<int> LevelIdList;
    FIELDS(ID, StartTime, EndTime, Type, LevelIdList)
};

// A player whose last true level lies from MinStageID to before MaxStageID goes on with StageID.
struct ConfSkipStage : Conf<ConfSkipStage> {
    int ID = 0, StageID = 0, MinStageID = 0, MaxStageID = 0;
    FIELDS(ID, StageID, MinStageID, MaxStageID)
};

// The moves that a main level usually takes, for reports.
struct ConfStageAnalyze : Conf<ConfStageAnalyze> {
    int ID = 0, Move = 0;
    FIELDS(ID, Move)
};

// Ranges of main levels, both ends included, whose plays are recorded.
struct ConfReplayStage : Conf<ConfReplayStage> {
    int ID = 0, StageMin = 0, StageMax = 0;
    FIELDS(ID, StageMin, StageMax)
};

// One day of the daily challenge: four levels in a row, each with its moves.
struct ConfDcStage : Conf<ConfDcStage> {
    int ID = 0;
    int StageID1 = 0, Move1 = 0, StageID2 = 0, Move2 = 0, StageID3 = 0, Move3 = 0, StageID4 = 0, Move4 = 0;
    int Pool = 0;
    FIELDS(ID, StageID1, Move1, StageID2, Move2, StageID3, Move3, StageID4, Move4, Pool)
};

// The levels on which each tutorial runs. The tutorials ask for ids 0 to 11.
struct ConfGuide : Conf<ConfGuide> {
    int ID = 0;
    std::vector<int> Level;
    FIELDS(ID, Level)
};

// Introduces an element on the level where it first appears. Name and info are text keys.
struct ConfElementHint : Conf<ConfElementHint> {
    int ID = 0;
    std::string Icon;
    int ElementLevel = 0;
    std::string ElementName, ElementInfo;
    FIELDS(ID, Icon, ElementLevel, ElementName, ElementInfo)
};

// The words whose letters are collected in word levels. Doc is the text key of the explanation.
struct ConfWordInfo : Conf<ConfWordInfo> {
    int ID = 0;
    std::string Word, Doc;
    FIELDS(ID, Word, Doc)
};

// Tips of the loading screen, shown in turn from id 0. LangCode is a text key.
struct ConfLoadingTip : Conf<ConfLoadingTip> {
    int ID = 0;
    std::string LangCode;
    FIELDS(ID, LangCode)
};

}  // namespace Config
