/*
 * Keeps what the game knows of each account's copy and carries copies to and from the backend.
 * Notes and purchases are read from the preferences in Init and written back at each change, so
 * they outlive the process. A download passes through GetStore, which drops late answers and
 * repeats overtaken ones, then goes to CloudStoreManager for the decision. An upload has to be
 * announced with AddKnown before PostStore and confirmed with ConfirmKnown after it, or the game
 * would later take its own copy for a stranger's.
 */
#include "platform/cloud/CloudStoreDataManager.h"

#include <algorithm>
#include <cmath>
#include <type_traits>

#include "core/message/Messager.h"
#include "core/store/StoreRoot.h"
#include "core/store/StoreSerializer.h"
#include "core/store/records/AnalyzeData.h"
#include "core/store/records/ShopData.h"
#include "core/utils/NetworkUtils.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/JsonFields.h"
#include "engine/files/Preferences.h"
#include "engine/time/Clock.h"
#include "platform/account/AbstractAuthDataManager.h"
#include "platform/account/AuthManager.h"
#include "platform/account/HttpClient.h"
#include "platform/cloud/CloudStoreManager.h"

using Engine::Preferences;
using Message::MessageCmd;
using Message::Messager;
using Platform::Auth::AuthManager;
using Platform::Auth::Data::AbstractAuthDataManager;
using Platform::Auth::Data::EHttpState;
using Platform::Auth::Https::HttpClient;

namespace Data::CloudStore {
namespace {

constexpr const char *FacebookKey = "IsLoginInFacebook", *AppleKey = "IsLoginInApple", *ManuallyKey = "ManuallySignInType";
constexpr const char *PurchasesKey = "PurchasesSinceUpload", *NotesKey = "AccountCopies";

const AbstractData NoCopy;  // the summary that an account without one has

// What can't be written holds until the game ends.
template <class Value>
void Keep(const char* key, void (*write)(std::string_view key, Value value), std::type_identity_t<Value> value) {
    try {
        write(key, value);
    } catch (const Engine::FileError& error) {
        Engine::LogError("[CloudStoreDataManager] {} is not kept: {}", key, error.what());
    }
}

// The flag in memory changes even when the preference can't be written, so the running game still
// goes by the new value.
void Note(const char* key, bool& flag, bool value) {
    flag = value;
    Keep(key, Preferences::SetInt, value);
}

template <class Record>
void KeepRecord(const char* key, const Record& record) {
    Keep(key, Preferences::SetSecret, Engine::WriteJson(record));
}

template <class Record>
void ReadRecord(const char* key, Record& record) {
    // No stored text, as on a first start, leaves the record with its defaults. Text that can't be
    // read is logged and doesn't stop the start.
    std::string text = Preferences::GetText(key);
    try {
        if (!text.empty()) Engine::ReadJson(text, record);
    } catch (const Engine::JsonError& error) {
        Engine::LogError("[CloudStoreDataManager] {} can't be read: {}", key, error.what());
    }
}

// One account can come with different access tokens. Notes are therefore filed and compared under
// this name, not under the token.
std::string NameOf(const std::string& authorization) { return AbstractAuthDataManager::Instance()->AccountOf(authorization); }

bool CanAsk(const std::string& authorization) { return !authorization.empty() && Utils::NetworkUtils::IsNetworkAvailable(); }

// The backend takes the access token no more.
bool IsRefused(EHttpState state, int code, const std::string& account) {
    constexpr int NotAllowed = 401;
    // Only a refusal of the token now in use counts. A late one for an earlier token must not set
    // off a renewal.
    return state == EHttpState::CustomError && code == NotAllowed &&
           account == AbstractAuthDataManager::Instance()->GetAuthorizationId();
}

// A computer that has slept since it asked knows nothing: the player may have gone on elsewhere. Nor does an answer
// that an upload has overtaken.
void GetStore(const std::string& authorization, AuthUserType type) {
    constexpr double LongestAnswer = 30;  // seconds
    auto fail = [](EHttpState state) { Messager::Dispatch(MessageCmd::OnGetStoreFail, state); };
    if (!CanAsk(authorization)) return fail(EHttpState::HttpError);
    // A copy that can't be used makes this throw, and the client calls again with an error.
    auto arrived = [fail, asked = Engine::Clock::Now(), known = CloudStoreDataManager::Instance()->KnownCopies(authorization)](
                       EHttpState state, int code, const std::string& account, const std::optional<StoreData>& copy,
                       AuthUserType whose) {
        if (IsRefused(state, code, account) && AuthManager::Instance()->Renew()) return;  // which asks for the copy again
        if (state != EHttpState::Success) return fail(state);
        // The absolute value also catches a clock that was set back. Asked at 100 and answered at
        // 140 makes 40 seconds, which is too late; a clock put back by an hour gives -3600 and is
        // turned down as well.
        if (std::abs(Engine::Clock::Now() - asked) > LongestAnswer) return fail(EHttpState::NetworkError);
        // AddKnown changes this list when an upload starts, so a difference means the answer may
        // show the account as it was before that upload. It is asked for again rather than judged.
        if (CloudStoreDataManager::Instance()->KnownCopies(account) != known) return GetStore(account, whose);
        Logic::CloudStore::CloudStoreManager::Instance()->DoDownloadStoreSuccess(copy.value(), account, whose);
    };
    std::string address = HttpClient::Address(CloudStoreDefine::StorePath) + "?os_type=" + CloudStoreDefine::Platform;
    HttpClient::Get<StoreData>(address, authorization, arrived, type);
}

}  // namespace

// Both are defined here because Choice owns a StoreRoot, which the header only declares.
// Destroying it takes the full type.
CloudStoreDataManager::CloudStoreDataManager() = default;
CloudStoreDataManager::~CloudStoreDataManager() = default;

void CloudStoreDataManager::Init() {
    isLoginInFacebook_ = Preferences::GetInt(FacebookKey) == 1;
    isLoginInApple_ = Preferences::GetInt(AppleKey) == 1;
    // The enum is stored as its number, so the order of its values must not change.
    manuallySignInType_ = static_cast<ManuallySignInType>(Preferences::GetInt(ManuallyKey));
    ReadRecord(PurchasesKey, purchases_);
    ReadRecord(NotesKey, notes_);
    Messager::Add(MessageCmd::OnAccountNumberChange, this, &CloudStoreDataManager::AccountNumberChange);
}

void CloudStoreDataManager::Release() {
    Messager::Remove(MessageCmd::OnAccountNumberChange, this, &CloudStoreDataManager::AccountNumberChange);
}

// Names are compared, so a renewed token of the same account keeps the question open.
bool CloudStoreDataManager::NeedChoose() const {
    return choice_ && NameOf(choice_->account) == NameOf(AbstractAuthDataManager::Instance()->GetAuthorizationId());
}

const Store::StoreRoot* CloudStoreDataManager::ChooseData() const { return choice_ ? choice_->copy.get() : nullptr; }

void CloudStoreDataManager::SetNeedChoose(const StoreData& copy, const std::string& account) {
    // An empty copy turns into a fresh save, so choosing it means starting over. The copy is read
    // and checked before choice_ is touched: a throw leaves an earlier question as it was.
    auto save = copy.IsEmpty() ? std::make_unique<Store::StoreRoot>() : Store::StoreSerializer::Read(copy.store_content);
    if (!copy.IsEmpty() && !copy.store_abstract->IsOf(*save)) throw Engine::JsonError("a copy is not what its summary says");
    choice_ = std::make_unique<Choice>(account, copy.store_abstract.value(), std::move(save));
}

// Moving out leaves choice_ null, so a second call gets nothing. Settle relies on that to ignore a
// repeated answer.
std::unique_ptr<CloudStoreDataManager::Choice> CloudStoreDataManager::ResetNeedChoose() { return std::move(choice_); }

// --- What the accounts have

void CloudStoreDataManager::AddPurchase(const Store::PaidProduct& purchase) {
    purchases_.push_back(purchase);
    KeepRecord(PurchasesKey, purchases_);
    // Buying something shows that the player goes on with his save. A deletion still on file would
    // otherwise be resumed by the next empty answer, as no game need have been played since.
    if (!notes_.BeingEmptied.empty()) SetBeingEmptied("");
}

void CloudStoreDataManager::ForgetPurchases(const std::vector<Store::PaidProduct>& uploaded) {
    auto isUploaded = [&](const Store::PaidProduct& purchase) {
        // Matched by transaction, so what was bought while the upload was on its way stays in the
        // list for the next one.
        return std::ranges::count(uploaded, purchase.TransactionId, &Store::PaidProduct::TransactionId) > 0;
    };
    if (std::erase_if(purchases_, isUploaded) > 0) KeepRecord(PurchasesKey, purchases_);
}

void CloudStoreDataManager::KeepNotes() const { KeepRecord(NotesKey, notes_); }

void CloudStoreDataManager::SetCurStoreId(const std::string& account) {
    std::string name = NameOf(account);
    if (std::exchange(notes_.CurStoreId, name) != name) KeepNotes();
}

std::vector<KnownCopy> CloudStoreDataManager::KnownCopies(const std::string& account) const {
    return notes_.Copies.Get(NameOf(account));
}

bool CloudStoreDataManager::HasMet(const std::string& account) const { return notes_.Copies.Has(NameOf(account)); }

// The entry for NoCopy stands for an account that had nothing. ConfirmKnown drops it once a copy
// has arrived, so a met account without this entry has had one, even if its list is empty.
bool CloudStoreDataManager::HadCopy(const std::string& account) const { return HasMet(account) && !FindKnown(account, NoCopy); }

// The result points into notes_, so it holds only until that list is next changed.
const KnownCopy* CloudStoreDataManager::FindKnown(const std::string& account, const AbstractData& copy) const {
    const auto* known = notes_.Copies.Find(NameOf(account));
    if (!known) return nullptr;
    auto found = std::ranges::find_if(*known, [&](const KnownCopy& each) { return each.Is(copy); });
    return found == known->end() ? nullptr : &*found;
}

// The game may end before it hears whether the copy has arrived, so the one before stays known, too, or that there is none.
void CloudStoreDataManager::AddKnown(const std::string& account, const AbstractData& copy) {
    constexpr int Most = 10;
    if (!HasMet(account)) notes_.Copies[NameOf(account)] = {KnownCopy()};  // of NoCopy
    auto& known = notes_.Copies[NameOf(account)];
    known.push_back({copy.DataVersionCode, copy.TotalTime});
    // The first entry stays, as it is usually the copy last confirmed and so may still be the one
    // on the server. With ten entries, an eleventh pushes out the second: the first and the nine
    // latest remain.
    if (std::ssize(known) > Most) known.erase(known.begin() + 1);
    notes_.BeingEmptied.clear();  // the player goes on with it
    KeepNotes();
}

// The player may have chosen or deleted meanwhile.
void CloudStoreDataManager::ConfirmKnown(const std::string& account, const AbstractData& copy) {
    const KnownCopy* arrived = FindKnown(account, copy);
    if (!arrived) return;
    auto& known = notes_.Copies[NameOf(account)];
    if (arrived == known.data()) return;
    // Whatever came before the arrived copy has been overwritten there; later entries may still be
    // on their way. From NoCopy, 4, 5, 6 the arrival of 5 leaves 5, 6.
    known.erase(known.begin(), known.begin() + (arrived - known.data()));
    KeepNotes();
}

void CloudStoreDataManager::SetChosen(const std::string& account, const AbstractData& copy, bool isGivenUp) {
    notes_.CurStoreId = NameOf(account);
    // The choice replaces the whole list, including uploads not yet confirmed. A given-up copy is
    // kept with its mark, so that Recognise knows it again and it can be overwritten without a
    // second question.
    notes_.Copies[NameOf(account)] = {{copy.DataVersionCode, copy.TotalTime, isGivenUp}};
    KeepNotes();
}

void CloudStoreDataManager::ForgetCopies() {
    // The accounts stay in the map with shorter lists, so HasMet remains true. A copy found there
    // later counts as Other and the player is asked, while an account noted as having none can
    // still be filled.
    for (auto& [account, known] : notes_.Copies) std::erase_if(known, [](const KnownCopy& copy) { return !copy.Is(NoCopy); });
    KeepNotes();
}

bool CloudStoreDataManager::IsBeingEmptied(const std::string& account) const {
    // One more finished game cancels the request: asked for at 12 games, it holds at 12 and ends
    // at 13.
    return notes_.BeingEmptied == NameOf(account) && Store::StoreRoot::Inst->Analyze.TotalCount <= notes_.GamesThen;
}

// An empty name withdraws the request.
void CloudStoreDataManager::SetBeingEmptied(const std::string& name) {
    notes_.BeingEmptied = name;
    notes_.GamesThen = Store::StoreRoot::Inst->Analyze.TotalCount;
    KeepNotes();
}

void CloudStoreDataManager::ForgetAccount(const std::string& account) {
    notes_.Copies.Remove(NameOf(account));
    for (std::string* name : {&notes_.CurStoreId, &notes_.BeingEmptied}) {
        // With no matched name left, the next account that the save meets counts as its own.
        if (*name == NameOf(account)) name->clear();
    }
    KeepNotes();
}

void CloudStoreDataManager::UpdateManuallySignInType(ManuallySignInType type) {
    manuallySignInType_ = type;
    Keep(ManuallyKey, Preferences::SetInt, static_cast<int>(type));
}

// While the player signs in by hand, the note on the other network stays as it was.
void CloudStoreDataManager::UpdateLoginState(bool isLoginFacebook, bool isLoginApple) {
    // Returning early leaves the other network's flag untouched. With no sign-in by hand on
    // record, both flags are written.
    if (manuallySignInType_ == ManuallySignInType::Apple && isLoginApple) return Note(AppleKey, isLoginInApple_, true);
    if (manuallySignInType_ == ManuallySignInType::Facebook && isLoginFacebook)
        return Note(FacebookKey, isLoginInFacebook_, true);
    Note(AppleKey, isLoginInApple_, isLoginApple);
    Note(FacebookKey, isLoginInFacebook_, isLoginFacebook);
}

// --- Requests

void CloudStoreDataManager::TrySyncStoreData(AuthUserType type) {
    const auto& accounts = *AbstractAuthDataManager::Instance();
    GetStore(type == AuthUserType::Last ? accounts.OldAuthorizationId() : accounts.GetAuthorizationId(), type);
}

// The account before gets what it lacks of this save.
void CloudStoreDataManager::AccountNumberChange() {
    const auto& accounts = *AbstractAuthDataManager::Instance();
    // A new token for the same account is no change of account, so nothing is asked for.
    if (accounts.OldAuthorizationId().empty() || NameOf(accounts.OldAuthorizationId()) == NameOf(accounts.GetAuthorizationId()))
        return;
    TrySyncStoreData(AuthUserType::Last);
}

void CloudStoreDataManager::PostStore(const StoreData& copy, const std::string& authorization,
                                      std::function<void(bool isStored)> callback) {
    auto end = [callback = std::move(callback)](PostResultType result) {
        if (callback) callback(result == PostResultType::Success);
        Messager::Dispatch(MessageCmd::OnPostStoreResult, result);
    };
    // Here the callback runs before PostStore returns. Callers must have their own state ready
    // before they call.
    if (!CanAsk(authorization)) return end(PostResultType::NoNetworkOrNoLogin);
    HttpClient::Post<Engine::Json>(HttpClient::Address(CloudStoreDefine::StorePath), authorization,
                                   HttpClient::ObjectToBytes(copy),
                                   [=](EHttpState state, int code, const std::optional<Engine::Json>&) {
                                       // The refused upload itself isn't sent again; it still ends
                                       // as HttpError.
                                       if (IsRefused(state, code, authorization)) AuthManager::Instance()->Renew();
                                       end(state == EHttpState::Success ? PostResultType::Success : PostResultType::HttpError);
                                   });
}

void CloudStoreDataManager::DeleteAccountData(const std::string& authorization, std::function<void(bool isDeleted)> callback) {
    StoreData nothing;
    // A summary of zeros with no text beside it is what IsEmpty takes for an account without a
    // save.
    nothing.store_abstract.emplace();
    // It must also precede the request because that can fail at once, and its callback then takes
    // the note back.
    SetBeingEmptied(NameOf(authorization));  // the game may end before the answer comes
    PostStore(nothing, authorization, [callback = std::move(callback)](bool isDeleted) {
        // The manager is made anew with the save, so the one that asked may be gone when the
        // answer comes. The present one is looked up instead.
        if (!isDeleted) Instance()->SetBeingEmptied("");
        callback(isDeleted);
    });
}

}  // namespace Data::CloudStore
