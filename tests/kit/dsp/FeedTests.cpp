/*
 * Checks the queues that carry data from one thread to another: the plain fifo, the level points
 * and the blocks for analysis. A reader looks at the front item, uses it and then pops it, and a
 * writer that finds no room is refused. The fifo is also run with two real threads.
 */
#include "kit/dsp/feeds/AnalysisFeed.h"
#include "kit/dsp/feeds/LevelFeed.h"

#include <gtest/gtest.h>

#include <thread>

namespace Vantor::Test
{

// A fifo of size 2 holds one item. The second push is refused and does not overwrite the first.
TEST (LockAndWaitFreeFifo, keepsTheFirstItemWhenFull)
{
    LockAndWaitFreeFifo<int> fifo (2);

    EXPECT_EQ (fifo.front(), nullptr);
    EXPECT_TRUE (fifo.push (1));
    EXPECT_FALSE (fifo.push (2));
    ASSERT_NE (fifo.front(), nullptr);
    EXPECT_EQ (*fifo.front(), 1);

    fifo.pop();
    EXPECT_TRUE (fifo.isEmpty());
}

TEST (LockAndWaitFreeFifo, carriesEveryItemInOrderBetweenThreads)
{
    constexpr int count = 100000;
    LockAndWaitFreeFifo<int> fifo (8);

    // The number goes up only after a successful push, so a full fifo delays an item but does not
    // lose it.
    std::thread producer ([&] {
        for (int i = 0; i < count;)
            if (fifo.push (i))
                ++i;
            else
                std::this_thread::yield();
    });

    for (int expected = 0; expected < count;)
    {
        if (const auto* item = fifo.front())
        {
            ASSERT_EQ (*item, expected++);
            fifo.pop();
        }
        else
        {
            std::this_thread::yield();
        }
    }

    producer.join();
}

TEST (LevelFeed, pointsHoldThePeaksOfAllTheirBlocks)
{
    LevelFeed feed;
    feed.prepare (96000.0); // 512 samples a point
    feed.setListening (true);

    juce::AudioBuffer<float> input (2, 128), output (2, 128);
    std::vector<float> gainDb (128, -1.0f);

    // Four blocks of 128 samples make one point of 512. The peaks lie in the first block, so they
    // must outlast the three quiet ones.
    for (int block = 0; block < 4; ++block)
    {
        input.clear();
        output.clear();

        if (block == 0)
        {
            // A negative sample on the second channel must count by its magnitude, as 0.5.
            input.setSample (1, 5, -0.5f);
            output.setSample (0, 5, 0.25f);
            gainDb[5] = -6.0f;
        }

        feed.pushBuffers (input, output, gainDb.data());
        gainDb[5] = -1.0f;
    }

    LevelPoint point;
    ASSERT_TRUE (feed.pull (point));
    EXPECT_EQ (point.numSamples, 512);
    EXPECT_EQ (point.inputPeak, 0.5f);
    EXPECT_EQ (point.outputPeak, 0.25f);
    EXPECT_EQ (point.gainDb, -6.0f);
    EXPECT_FALSE (feed.pull (point));
}

TEST (AnalysisFeed, waitsUntilItsBlockIsGivenBack)
{
    AnalysisFeed feed;
    juce::AudioBuffer<float> audio (1, 3000);

    const auto push = [&] (float value) {
        juce::FloatVectorOperations::fill (audio.getWritePointer (0), value, 3000);
        feed.pushAnalyserBlock (audio);
    };

    push (1.0f);
    EXPECT_EQ (feed.front(), nullptr);

    // The first 3000 samples are ones, so index 4095 falls into the twos.
    push (2.0f);
    push (3.0f);
    auto* block = feed.front();
    ASSERT_NE (block, nullptr);
    EXPECT_EQ (block->numChannels, 1);
    EXPECT_EQ (block->channels[0][0], 1.0f);
    EXPECT_EQ (block->channels[0][4095], 2.0f);

    feed.pop();
    // What came while the block was waiting is not kept: after pop(), the next block starts with
    // the fours.
    push (4.0f);
    push (5.0f);
    ASSERT_NE (feed.front(), nullptr);
    EXPECT_EQ (feed.front()->channels[0][0], 4.0f);
}

}
