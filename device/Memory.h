#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/OrderedMap.h"
#include "engine/time/DateTime.h"

// What the phone and the services behind it remember from one start of the game
// to the next. It lies beside the save, so a deleted save is still a known phone.
namespace Device {

struct Purchase {
    std::string productId, orderId, token;
    bool isPending = false;
    std::int64_t paidAt = 0;  // of a pending one, in Unix seconds
    FIELDS(productId, orderId, token, isPending, paidAt)
};

struct Notification {
    std::string id;
    std::int64_t at = 0;            // Unix milliseconds
    std::int64_t repeatsEvery = 0;  // milliseconds; 0: once
    std::string textKey, title, text;
    Engine::OrderedMap<std::string, std::string> extras;
    FIELDS(id, at, repeatsEvery, textKey, title, text, extras)
};

struct Memory {
    // Made at the first start.
    std::string uuid, playerId, deviceId, advertisingId, supportId;
    Engine::DateTime firstStart;

    std::string groupId;  // of the experiments, when it was set by the game
    std::string seenExperiments;
    bool wasAskedToNotify = false, mayNotify = false;
    std::vector<Purchase> purchases;  // bought and not consumed
    int orders = 0;
    std::vector<Notification> notifications;
    std::string identityUser;  // the account that is signed in to at the identity service
    std::string socialToken;   // while logged in to the social network

    FIELDS(uuid, playerId, deviceId, advertisingId, supportId, firstStart, groupId, seenExperiments, wasAskedToNotify, mayNotify,
           purchases, orders, notifications, identityUser, socialToken)

    static Memory& Get();
    static void Load();
    static void Save();
};

std::string NewId();  // 32 hexadecimal digits in groups of 8-4-4-4-12

}  // namespace Device
