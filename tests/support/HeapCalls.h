#pragma once

namespace Vantor::Test
{

/** Counts how often this thread has taken or freed memory since the counter was made. One at a time in each thread. */
class HeapCalls
{
public:
    HeapCalls();
    ~HeapCalls();

    HeapCalls (const HeapCalls&) = delete;
    HeapCalls& operator= (const HeapCalls&) = delete;

    int count() const noexcept;
};

}
