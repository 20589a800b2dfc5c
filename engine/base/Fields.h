#pragma once

// Lists the members of a class once, in order, for everything that reads or writes it:
//
//   struct Reward { int Id = 0, Count = 0; FIELDS(Id, Count) };
//
// stands for  template <class V> void Fields(V& v) { v("Id", Id); v("Count", Count); }
#define FIELDS(...)                                         \
    template <class V>                                      \
    void Fields([[maybe_unused]] V& v) {                    \
        __VA_OPT__(FIELDS_REPEAT(FIELDS_EACH(__VA_ARGS__))) \
    }

// clang-format off
#define FIELDS_EACH(member, ...) v(#member, member); __VA_OPT__(FIELDS_2ND(__VA_ARGS__))
#define FIELDS_2ND(member, ...) v(#member, member); __VA_OPT__(FIELDS_3RD(__VA_ARGS__))
#define FIELDS_3RD(member, ...) v(#member, member); __VA_OPT__(FIELDS_4TH(__VA_ARGS__))
#define FIELDS_4TH(member, ...) v(#member, member); __VA_OPT__(FIELDS_5TH(__VA_ARGS__))
#define FIELDS_5TH(member, ...) v(#member, member); __VA_OPT__(FIELDS_6TH(__VA_ARGS__))
#define FIELDS_6TH(member, ...) v(#member, member); __VA_OPT__(FIELDS_7TH(__VA_ARGS__))
#define FIELDS_7TH(member, ...) v(#member, member); __VA_OPT__(FIELDS_8TH(__VA_ARGS__))
#define FIELDS_8TH(member, ...) v(#member, member); __VA_OPT__(FIELDS_AGAIN FIELDS_NOW (__VA_ARGS__))
// clang-format on
#define FIELDS_AGAIN() FIELDS_EACH
#define FIELDS_NOW ()

// Each pass works off eight more members: up to 128. Passes cost time in every file that includes a record, so there are few.
#define FIELDS_REPEAT(...) FIELDS_4(FIELDS_4(FIELDS_4(FIELDS_4(__VA_ARGS__))))
#define FIELDS_4(...) FIELDS_1(FIELDS_1(FIELDS_1(FIELDS_1(__VA_ARGS__))))
#define FIELDS_1(...) __VA_ARGS__
