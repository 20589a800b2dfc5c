/*
 * Holds all values as one JSON object in memory, read from the data directory on first use and
 * written back whole with every change. Change and Remove alter a copy, write it and only then put
 * it in place, so a failed write leaves memory as it was. An encrypted text is kept as a small
 * object around hexadecimal digits, made with libsodium's secretbox and a key from a file of its
 * own; GetText recognizes that object and decrypts it.
 */
#include "engine/files/Preferences.h"

#include <sodium.h>
#include <sys/stat.h>

#include <filesystem>
#include <mutex>
#include <optional>

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Json.h"

namespace Engine {
namespace {

constexpr const char* FileName = "Preferences";
constexpr const char* KeyFileName = "InstallationKey";
constexpr const char* SecretMember = "secret";  // {"secret": "..."} stands for an encrypted text

std::recursive_mutex mutex;  // guards the values and their file
std::optional<Json> values;

Json& Values() {
    if (values) return *values;
    // Stands in before anything can fail, so every way out of here returns an object.
    values = Json(Json::Members());
    std::string path = Files::InData(FileName);
    std::error_code closed;  // a folder that cannot be entered
    // Only a file that is plainly missing is passed over in silence. If the folder cannot be
    // entered, the read below fails and is logged.
    if (!std::filesystem::exists(path, closed) && !closed) return *values;
    try {
        Json read = Json::Parse(Files::Read(path));
        if (!read.Is<Json::Members>()) throw JsonError("expected an object");
        values = std::move(read);
    } catch (const std::exception& error) {
        LogError("Preferences {} are damaged and start empty: {}", path, error.what());
    }
    return *values;
}

void Change(std::string_view key, Json value) {
    std::lock_guard lock(mutex);
    const Json* old = Values().Find(key);
    // Setting an equal value costs no write. A secret is written every time, since its random
    // start value makes the digits differ.
    if (old && old->Text() == value.Text()) return;
    Json changed = Values();
    changed.Set(key, std::move(value));
    Files::Write(Files::InData(FileName), changed.Text());
    values = std::move(changed);
}

std::string InstallationKey() {
    // sodium_init returns 1 when it has already run, so only a negative result is a failure.
    if (sodium_init() < 0) throw FileError("no secure random numbers on this machine");
    std::string path = Files::InData(KeyFileName);
    std::string key = std::filesystem::exists(path) ? Files::Read(path) : "";
    // A missing key file, or one of another length, leads to a new key; what was encrypted with an
    // earlier one can then no longer be read.
    if (key.size() == crypto_secretbox_KEYBYTES) return key;
    key.resize(crypto_secretbox_KEYBYTES);
    randombytes_buf(key.data(), key.size());
    Files::Write(path, key);
    chmod(path.c_str(), S_IRUSR | S_IWUSR);
    return key;
}

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

// The random start value, then the encrypted text, all as hexadecimal digits.
std::string Encrypt(std::string_view text) {
    std::string key = InstallationKey();
    // 24 bytes of start value, 16 of authentication code, then the text: five letters make 45
    // bytes and 90 digits.
    std::string box(crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES + text.size(), '\0');
    // The same start value must not serve twice under one key, so each text draws its own. It need
    // not be secret and travels in front.
    randombytes_buf(box.data(), crypto_secretbox_NONCEBYTES);
    crypto_secretbox_easy(Bytes(box) + crypto_secretbox_NONCEBYTES, Bytes(text), text.size(), Bytes(box), Bytes(key));
    std::string digits(box.size() * 2 + 1, '\0');
    sodium_bin2hex(digits.data(), digits.size(), Bytes(box), box.size());
    digits.pop_back();
    return digits;
}

std::optional<std::string> Decrypt(const std::string& digits) {
    std::string key = InstallationKey();
    std::string box(digits.size() / 2, '\0');
    std::size_t size = 0;
    constexpr std::size_t Head = crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES;
    bool readable = sodium_hex2bin(Bytes(box), box.size(), digits.data(), digits.size(), nullptr, &size, nullptr) == 0;
    // Anything shorter than the head would make the subtractions below wrap around. Exactly the
    // head is an empty text.
    if (!readable || size < Head) return std::nullopt;
    std::string text(size - Head, '\0');
    // Checks the authentication code first, so another key or altered digits give no text instead
    // of a garbled one.
    if (crypto_secretbox_open_easy(Bytes(text), Bytes(box) + crypto_secretbox_NONCEBYTES, size - crypto_secretbox_NONCEBYTES,
                                   Bytes(box), Bytes(key)) != 0) {
        return std::nullopt;
    }
    return text;
}

}  // namespace

bool Preferences::Has(std::string_view key) {
    std::lock_guard lock(mutex);
    return Values().Find(key) != nullptr;
}

int Preferences::GetInt(std::string_view key, int otherwise) {
    std::lock_guard lock(mutex);
    const Json* value = Values().Find(key);
    // Only an int32 counts; a text, a secret or a larger number gives the fallback.
    const auto* number = value ? value->As<std::int32_t>() : nullptr;
    return number ? *number : otherwise;
}

std::string Preferences::GetText(std::string_view key, std::string_view otherwise) {
    std::lock_guard lock(mutex);
    const Json* value = Values().Find(key);
    if (!value) return std::string(otherwise);
    if (const auto* text = value->As<std::string>()) return *text;
    // Find returns null for anything but an object, so a stored number ends at the fallback too.
    const Json* secret = value->Find(SecretMember);
    const auto* digits = secret ? secret->As<std::string>() : nullptr;
    if (!digits) return std::string(otherwise);
    if (auto text = Decrypt(*digits)) return *text;
    LogError("Preference {} was encrypted with another key and is lost", key);
    return std::string(otherwise);
}

void Preferences::SetInt(std::string_view key, int value) { Change(key, std::int32_t{value}); }

void Preferences::SetText(std::string_view key, std::string_view value) { Change(key, std::string(value)); }

void Preferences::SetSecret(std::string_view key, std::string_view value) {
    Json secret;
    // Set turns the null value into an object first.
    secret.Set(SecretMember, Encrypt(value));
    Change(key, std::move(secret));
}

void Preferences::Remove(std::string_view key) {
    std::lock_guard lock(mutex);
    Json changed = Values();
    // An unknown key causes no write.
    if (!changed.Remove(key)) return;
    Files::Write(Files::InData(FileName), changed.Text());
    values = std::move(changed);
}

void Preferences::Reload() {
    std::lock_guard lock(mutex);
    // Nothing is lost by this, as every change was written before it was kept.
    values.reset();
}

}  // namespace Engine
