/*
 * Evaluates two circuit models and prints their rows as C++ array definitions. main passes each
 * set of rows to writeTable, which takes the array's length from the row count and formats numbers
 * through toLiteral.
 */
#include "kit/tube/tables/Kln4Circuit.h"
#include "kit/tube/tables/Rtv2cCircuit.h"

#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <string>

/*  Writes the tables of the tube equalisers as sources, into the folder that is named.  */
namespace
{

std::string toLiteral (double number)
{
    char text[32];
    std::snprintf (text, sizeof (text), "%.6g", number);
    // A whole number prints without a point, and 7f is no valid literal, so 7 becomes 7.0f; 0.5
    // becomes 0.5f.
    return std::string (text) + (std::string (text).find_first_of (".e") == std::string::npos ? ".0f" : "f");
}

template <typename Rows>
bool writeTable (const std::string& folder, const std::string& name, const std::string& type, const Rows& rows)
{
    std::ofstream file (folder + "/" + name + "Table.cpp");

    file << "// The program tube-tables has written this file.\n\n"
         << "#include \"kit/tube/tables/" << name << "Table.h\"\n\n"
         << "namespace Vantor\n{\n\n"
         << "const " << type << "[" << rows.size() << "] = {\n";

    for (const auto& row : rows)
    {
        file << "    { ";

        // The last number is known by its address, since an earlier one may have the same value.
        for (const auto& number : row)
            file << toLiteral (number) << (&number == &row.back() ? " },\n" : ", ");
    }

    file << "};\n\n}\n";
    // Closing flushes the buffer, so good() also reports a failure in the last bytes.
    file.close();
    return file.good();
}

}

int main (int argc, char** argv)
{
    using namespace Vantor::Tables;

    if (argc != 2)
    {
        std::cerr << "usage: tube-tables FOLDER" << std::endl;
        return EXIT_FAILURE;
    }

    // If the first file fails, the second table is neither computed nor written.
    const auto succeeded = writeTable (argv[1], "Kln4", "std::array<float, 6> kln4Table", makeKln4Table())
                           && writeTable (argv[1], "Rtv2c", "std::array<float, 4> rtv2cTable", makeRtv2cTable());

    return succeeded ? EXIT_SUCCESS : EXIT_FAILURE;
}
