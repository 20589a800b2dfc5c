// What the sanitizers must know about the system's libraries. Every program of
// a sanitized build carries it, the content tools too.

// GCC 12 guesses the size of a loaded library's thread storage from the bytes before it.
// With the graphics driver the guess is sometimes wild, and the search for leaks crashes.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

// Lettering in a picture makes fontconfig read its configuration, which it keeps until the
// process ends, behind offsets that the leak sanitizer does not take for pointers.
// The graphics driver of Debian 13 leaks whenever it fills a new shader cache.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig.so\nleak:libgallium\n"; }
