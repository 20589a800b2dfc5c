#include "events/contest/WeeklyRankAi.h"

#include <tuple>

#include "core/config/EventTables.h"
#include "core/log/Log.h"
#include "core/random/RandomSystem.h"
#include "engine/time/Clock.h"

namespace Data::WeeklyRank {

using Config::ConfAIType;
using Config::ConfNewAIInfo;

namespace {

constexpr std::int64_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

// The next number of a stream whose whole state is the seed.
int Draw(int& seed, int min, int max) {
    NewRandom::RandomSystem random;
    random.SetSeed(seed);
    int value = random.GetRandom(min, max);
    seed = random.OldValue();
    return value;
}

// How many levels he wants to win on a day.
int DrawQuota(WeeklyRankAi& ai) {
    if (const auto* type = ConfAIType::Get(ai.TypeID))
        return Draw(ai.DaySeed, type->DayMin * 100, type->DayMax * 100 + 100) / 100;
    Log::D::Error("error AiType config : {0}", ai.TypeID);
    return 0;
}

void Credit(WeeklyRankAi& ai, int wins, const ConfAIType& type) {
    ai.CurProgress += wins;
    ai.CurMinutes += wins * type.EndValue;
}

// Days that have passed count in full, then a new one begins.
void PassDays(WeeklyRankAi& ai, std::int64_t today, const ConfAIType& type) {
    std::int64_t days = today - ai.LastAddTime / Day;
    if (days < 1) return;
    Credit(ai, ai.AddProgressDay, type);
    for (std::int64_t day = 1; day < days; ++day) Credit(ai, DrawQuota(ai), type);
    ai.AddProgressDay = DrawQuota(ai);
    ai.LastAddTime = today * Day;
}

}  // namespace

// The wins that he brings along are those of a day. On Mondays he has none.
Pool::Ref<WeeklyRankAi> CreateAi(int infoId, int typeId) {
    constexpr int Monday = 1;
    Engine::DateTime now = Engine::Clock::Now();
    auto ai = Pool::Make<WeeklyRankAi>();
    ai->Index = infoId;
    ai->TypeID = typeId;
    ai->Seed = ai->DaySeed = NewRandom::RandomSystem::ConvertDateTimeInt(now) + infoId;
    ai->AddProgressDay = DrawQuota(*ai);
    ai->LastAddTime = now.SecondsSince1970();
    const auto* type = ConfAIType::Get(typeId);
    if (type && now.WeekDay() != Monday) Credit(*ai, DrawQuota(*ai), *type);
    return ai;
}

void Advance(WeeklyRankAi& ai, std::int64_t now) {
    const auto* type = ConfAIType::Get(ai.TypeID);
    const auto* info = ConfNewAIInfo::Get(ai.Index);
    if (!type || !info) return;
    std::int64_t today = now / Day;
    PassDays(ai, today, *type);
    ai.LastAddTime = std::max(ai.LastAddTime, today * Day + info->LoginTime * Hour);
    while (now - ai.LastAddTime >= type->StartValue * Minute) {
        int seed = ai.Seed;
        int minutes = Draw(seed, type->StartValue, type->EndValue);
        if (now - ai.LastAddTime < minutes * Minute) return;  // not yet due: the same step comes again next time
        ai.Seed = seed;
        if (ai.AddProgressDay < 1) {
            ai.LastAddTime = now;
            return;
        }
        --ai.AddProgressDay;
        ++ai.CurProgress;
        ai.CurMinutes += minutes;
        ai.LastAddTime += minutes * Minute;
    }
}

Pool::Ref<WeeklyRankAi> Predict(const WeeklyRankAi& ai, std::int64_t time) {
    auto state = [](auto& a) {
        return std::tie(a.TypeID, a.Seed, a.DaySeed, a.Index, a.CurMinutes, a.CurProgress, a.AddProgressDay, a.LastAddTime);
    };
    auto copy = Pool::Make<WeeklyRankAi>();
    state(*copy) = state(ai);
    Advance(*copy, time);
    return copy;
}

}  // namespace Data::WeeklyRank
