/*
 * Counts calls of the allocation functions in thread-local counters while a HeapCalls lives on the
 * calling thread. Sanitizer builds report them through the sanitizer's hooks. Other builds define
 * the functions here and pass each call on to the C library.
 */
#include "tests/support/HeapCalls.h"

#include <cstddef>

namespace
{

// With this TLS model, reading the thread-local counters never allocates.
__attribute__ ((tls_model ("initial-exec"))) thread_local bool isCounting = false;
__attribute__ ((tls_model ("initial-exec"))) thread_local int numCalls = 0;

void called() noexcept
{
    if (isCounting)
        ++numCalls;
}

}

#if defined(__SANITIZE_ADDRESS__) || defined(__SANITIZE_THREAD__)

// The compiler ships no header that declares this function.
extern "C" int __sanitizer_install_malloc_and_free_hooks (void (*) (const volatile void*, std::size_t), void (*) (const volatile void*));

namespace
{

// The variable exists so that the hooks are installed during static initialisation.
const auto isInstalled = __sanitizer_install_malloc_and_free_hooks (
    [] (const volatile void*, std::size_t) { called(); },
    [] (const volatile void*) { called(); });

}

#else

// The replacements need these other names, since calling malloc from within malloc would recurse
// without end.
extern "C" void* __libc_malloc (std::size_t);
extern "C" void* __libc_calloc (std::size_t, std::size_t);
extern "C" void* __libc_realloc (void*, std::size_t);
extern "C" void __libc_free (void*);

// These replace the C library's functions for the whole program, its plug-ins included.
 #pragma GCC visibility push(default)

extern "C" void* malloc (std::size_t size)
{
    called();
    return __libc_malloc (size);
}

extern "C" void* calloc (std::size_t number, std::size_t size)
{
    called();
    return __libc_calloc (number, size);
}

extern "C" void* realloc (void* memory, std::size_t size)
{
    called();
    return __libc_realloc (memory, size);
}

extern "C" void free (void* memory)
{
    // Freeing null releases nothing, so it does not count.
    if (memory != nullptr)
        called();

    __libc_free (memory);
}

 #pragma GCC visibility pop

#endif

namespace Vantor::Test
{

HeapCalls::HeapCalls()
{
    // A second counter in the same thread would reset the first one's count.
    numCalls = 0;
    isCounting = true;
}

HeapCalls::~HeapCalls() { isCounting = false; }
// This reads the calling thread's number, so ask on the thread that made the counter.
int HeapCalls::count() const noexcept { return numCalls; }

}
