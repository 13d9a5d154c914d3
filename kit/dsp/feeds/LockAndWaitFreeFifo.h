#pragma once

#include <atomic>
#include <cstddef>
#include <vector>

namespace Vantor
{

/** Hands items from one thread to one other without locks or waiting.

    It holds one item less than its capacity. The producer calls push, the consumer front and pop; the item at the front
    is not overwritten until it is popped.
*/
template <typename Item>
class LockAndWaitFreeFifo
{
public:
    explicit LockAndWaitFreeFifo (std::size_t capacity) : slots (capacity)
    {
    }

    // Either thread may call this.
    bool isEmpty() const noexcept
    {
        return readIndex.load (std::memory_order_acquire) == writeIndex.load (std::memory_order_acquire);
    }

    /** Drops the item and returns false when the queue is full. */
    bool push (const Item& item) noexcept
    {
        const auto index = writeIndex.load (std::memory_order_relaxed);
        const auto next = following (index);

        if (next == readIndex.load (std::memory_order_acquire))
            return false;

        slots[index] = item;
        writeIndex.store (next, std::memory_order_release);
        return true;
    }

    /** Returns the oldest item, or nullptr. */
    Item* front() noexcept
    {
        const auto index = readIndex.load (std::memory_order_relaxed);
        return index == writeIndex.load (std::memory_order_acquire) ? nullptr : &slots[index];
    }

    void pop() noexcept
    {
        const auto index = readIndex.load (std::memory_order_relaxed);

        if (index != writeIndex.load (std::memory_order_acquire))
            readIndex.store (following (index), std::memory_order_release);
    }

private:
    std::size_t following (std::size_t index) const noexcept { return index + 1 == slots.size() ? 0 : index + 1; }

    std::vector<Item> slots;
    std::atomic<std::size_t> writeIndex { 0 }, readIndex { 0 };
};

}
