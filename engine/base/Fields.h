#pragma once

// Lists the members of a class once, in order, for everything that reads or writes it:
//
//   struct Reward { int Id = 0, Count = 0; FIELDS(Id, Count) };
//
// stands for  template <class V> void Fields(V& v) { v("Id", Id); v("Count", Count); }
#define FIELDS(...) \
    template <class V> \
    void Fields([[maybe_unused]] V& v) { \
        __VA_OPT__(FIELDS_REPEAT(FIELDS_EACH(__VA_ARGS__))) \
    }

#define FIELDS_EACH(member, ...) v(#member, member); __VA_OPT__(FIELDS_AGAIN FIELDS_NOW (__VA_ARGS__))
#define FIELDS_AGAIN() FIELDS_EACH
#define FIELDS_NOW ()

// Each pass works off one more member: up to 256.
#define FIELDS_REPEAT(...) FIELDS_64(FIELDS_64(FIELDS_64(FIELDS_64(__VA_ARGS__))))
#define FIELDS_64(...) FIELDS_16(FIELDS_16(FIELDS_16(FIELDS_16(__VA_ARGS__))))
#define FIELDS_16(...) FIELDS_4(FIELDS_4(FIELDS_4(FIELDS_4(__VA_ARGS__))))
#define FIELDS_4(...) FIELDS_1(FIELDS_1(FIELDS_1(FIELDS_1(__VA_ARGS__))))
#define FIELDS_1(...) __VA_ARGS__
