#pragma once

#include <algorithm>
#include <array>
#include <cstddef>

namespace Vantor
{

/** Splits a position, from 0 to numRows - 1, into a table row and a fraction. */
struct TablePosition
{
    TablePosition (float position, std::size_t numRows) noexcept
        : row (std::min (static_cast<std::size_t> (position), numRows - 2)), fraction (position - static_cast<float> (row))
    {
    }

    std::size_t row;
    float fraction; // distance towards the next row, 0 to 1
};

/** Looks up a position in a table, interpolating linearly between its rows. */
template <std::size_t numRows>
float lookUp (const float (&table)[numRows], float position) noexcept
{
    const TablePosition p (position, numRows);
    return (1.0f - p.fraction) * table[p.row] + p.fraction * table[p.row + 1];
}

/** Interpolates in a table with several columns and dimensions. The last dimension varies fastest. */
template <std::size_t numColumns, std::size_t numDimensions>
std::array<float, numColumns> lookUp (const std::array<float, numColumns>* rows, const std::array<std::size_t, numDimensions>& numRows,
                                      const std::array<float, numDimensions>& position) noexcept
{
    std::array<float, numColumns> result {};

    for (std::size_t corner = 0; corner < std::size_t { 1 } << numDimensions; ++corner)
    {
        std::size_t index = 0;
        auto weight = 1.0f;

        for (std::size_t d = 0; d < numDimensions; ++d)
        {
            const TablePosition p (position[d], numRows[d]);
            const auto isNext = (corner >> d) & 1;
            index = index * numRows[d] + p.row + isNext;
            weight *= isNext != 0 ? p.fraction : 1.0f - p.fraction;
        }

        for (std::size_t column = 0; column < numColumns; ++column)
            result[column] += weight * rows[index][column];
    }

    return result;
}

}
