/*
 * Picks the fate of the save in hand from a table: the row is how the account's copy was
 * recognised, the column whose account it is.
 */
#include "platform/cloud/CloudRules.h"

#include <algorithm>

namespace Data::CloudStore {
namespace {

using enum UploadStoreType;

// clang-format off
constexpr struct {
    FoundCopy copy;
    UploadStoreType own, anothers, before;
} Rules[] = {
    {FoundCopy::None,    UploadStore,    UploadStore,    UploadStore},
    {FoundCopy::Newer,   NeedUpdateGame, NeedUpdateGame, NoNeedUpload},
    {FoundCopy::Same,    NoNeedUpload,   NoNeedUpload,   NoNeedUpload},
    {FoundCopy::Behind,  UploadStore,    NeedChoose,     UploadStore},
    {FoundCopy::GivenUp, UploadStore,    NeedChoose,     NoNeedUpload},
    {FoundCopy::Other,   NeedChoose,     NeedChoose,     NoNeedUpload},
};
// clang-format on

}  // namespace

UploadStoreType Decide(FoundCopy copy, WhoseAccount account) {
    // The search result is used unchecked, so each FoundCopy needs its row. Behind gives
    // UploadStore for Own but NeedChoose for Anothers.
    const auto& rule = *std::ranges::find(Rules, copy, [](const auto& rule) { return rule.copy; });
    switch (account) {
        case WhoseAccount::Own: return rule.own;
        case WhoseAccount::Anothers: return rule.anothers;
        default: return rule.before;
    }
}

}  // namespace Data::CloudStore
