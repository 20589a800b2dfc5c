#pragma once

#include "core/store/records/WeeklyRankData.h"

// How a simulated player of the contest plays. He begins at an hour of his own, wins a
// level every so many minutes, and stops when he has as many as he wants that day. All of
// it follows from two saved seeds, so that it is the same after every restart.
namespace Data::WeeklyRank {

Pool::Ref<WeeklyRankAi> CreateAi(int infoId, int typeId);  // infoId: his name, a row of ConfNewAIInfo

// Brings him up to a time, in seconds of the local clock.
void Advance(WeeklyRankAi& ai, std::int64_t now);
// The same for a copy of him.
Pool::Ref<WeeklyRankAi> Predict(const WeeklyRankAi& ai, std::int64_t time);

}  // namespace Data::WeeklyRank
