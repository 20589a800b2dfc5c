/*
 * Holds the listener list of each message and throws the error for argument types that don't
 * match.
 */
#include "core/message/Messager.h"

#include <fmt/format.h>

namespace Message {

std::shared_ptr<const Messager::ListBase> Messager::lists_[static_cast<int>(MessageCmd::Count)];

void Messager::Clear() {
    // A dispatch under way keeps its own reference and finishes its list.
    for (auto& list : lists_) list.reset();
}

void Messager::ThrowTypeError(MessageCmd cmd) {
    throw TypeError(fmt::format("Message {}: the argument types differ from those of its listeners", Engine::EnumName(cmd)));
}

}  // namespace Message
