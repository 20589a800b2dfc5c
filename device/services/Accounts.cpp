#include "device/services/Accounts.h"

#include <algorithm>
#include <cctype>
#include <filesystem>
#include <fstream>

#include "device/Memory.h"
#include "device/Profile.h"
#include "engine/files/Files.h"
#include "engine/files/Hash.h"

namespace Device {
namespace {

using Engine::Files;

// An account without a save still has a summary, with nothing in it.
constexpr const char* NoSave =
    R"({"os_type":"android","store_abstract":{"Version":"","GameVersion":"","DataVersionCode":0,"TotalTime":0,"Process":0},"store_content":""})";

// Each entry is a file of its own, so that two phones can write at the same time.
std::string EntryFile(const std::string& key) { return ServerFile("Accounts/" + Engine::Sha256(key)); }

std::string Entry(const std::string& key) {
    std::string file = EntryFile(key);
    return std::filesystem::exists(file) ? Files::Read(file) : "";
}

std::string KindOf(const std::string& credential) { return credential.substr(0, credential.find(':')); }

void Join(const std::string& credential, const std::string& account) {
    Files::Write(EntryFile(credential), account);
    Files::Write(EntryFile(KindOf(credential) + " of " + account), credential);
}

// A name may come from outside, and becomes part of a path.
bool IsPlain(const std::string& account) {
    auto isAllowed = [](unsigned char letter) { return std::isxdigit(letter) || letter == '-'; };
    return !account.empty() && std::ranges::all_of(account, isAllowed);
}

std::string SaveFile(const std::string& account) {
    if (!IsPlain(account)) throw Engine::FileError("no account has the name " + account);
    return ServerFile("Saves/" + account + ".json");
}

}  // namespace

std::string ServerFile(std::string_view name) {
    const std::string& folder = Profile::Current().serverFolder;
    return std::filesystem::path(Files::InData(".")) / (folder.empty() ? "Phone/Server" : folder) / name;
}

std::string AccountOf(const std::string& credential) {
    std::string account = Entry(credential);
    if (!account.empty()) return account;
    account = NewId();
    WriteSave(account, NoSave);
    Join(credential, account);
    return account;
}

bool LinkAccount(const std::string& credential, const std::string& account) {
    std::string owner = Entry(credential), other = Entry(KindOf(credential) + " of " + account);
    if ((!owner.empty() && owner != account) || (!other.empty() && other != credential)) return false;
    Join(credential, account);
    return true;
}

std::string AccessTokenOf(const std::string& account) {
    const std::string key = "token of " + account;
    std::string token = Entry(key);
    if (!token.empty()) return token;
    token = NewId();
    Files::Write(EntryFile("token:" + token), account);
    Files::Write(EntryFile(key), token);
    return token;
}

std::string AccountWith(const std::string& accessToken) { return Entry("token:" + accessToken); }

bool IsAccount(const std::string& account) { return IsPlain(account) && std::filesystem::exists(SaveFile(account)); }

std::string ReadSave(const std::string& account) { return Files::Read(SaveFile(account)); }

// Without waiting for the disk, as the game would have to wait too: the phone has the save itself.
void WriteSave(const std::string& account, const std::string& save) {
    const std::string file = SaveFile(account), next = file + ".new";
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    std::ofstream stream(next, std::ios::binary);
    stream << save;
    stream.close();
    if (!stream) throw Engine::FileError("cannot write " + next);
    std::filesystem::rename(next, file);
}

}  // namespace Device
