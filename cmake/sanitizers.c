/*  What every program and plug-in of a sanitised build holds. */

int vantorSanitizerSettings; /* the linker asks for it, and so takes this file */

/* Sanitisers can name a library's code, and see what its globals hold, only while it is loaded. So it stays. */
__attribute__ ((visibility ("default"))) int dlclose (void* library)
{
    (void) library;
    return 0;
}

/* The framework never frees the list of a window's children. */
__attribute__ ((visibility ("default"))) const char* __lsan_default_suppressions (void)
{
    return "leak:XQueryTree\n";
}

/* The framework closes a socket while another thread writes to it, which is how that write ends. */
__attribute__ ((visibility ("default"))) const char* __tsan_default_suppressions (void)
{
    return "race:juce::StreamingSocket::close\n";
}

/*  Where a loaded library keeps its thread's variables is a guess of the address sanitiser. A wrong one crashes the search
    for leaks at the end, now and then.
*/
__attribute__ ((visibility ("default"))) const char* __asan_default_options (void)
{
    return "intercept_tls_get_addr=0";
}
