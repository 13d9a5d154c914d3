# vantor_add_test (<name> <libraries ...> [RUN_ALONE] [THREADS] [WITH_DISPLAY] [TIMEOUT <seconds>]): one GoogleTest program; its
# folders add their sources with target_sources. The main function, the message pump and the other helpers lie in tests/support.
# WITH_DISPLAY gives each test a display of its own.
# THREADS marks a program in which threads run against each other: the thread sanitiser's preset builds and runs only those.

find_package (GTest REQUIRED)
include (GoogleTest)

vantor_precompile (vantor_precompiled_tests <gmock/gmock.h> <gtest/gtest.h>)
target_link_libraries (vantor_precompiled_tests PRIVATE GTest::gtest GTest::gmock)

add_custom_target (thread-tests)

function (vantor_add_test name)
  cmake_parse_arguments (ARG "RUN_ALONE;THREADS;WITH_DISPLAY" "TIMEOUT" "" ${ARGN})
  if (NOT ARG_TIMEOUT)
    set (ARG_TIMEOUT 120)
  endif()

  add_executable (${name})
  target_compile_options (${name} PRIVATE ${vantor_warnings})
  target_precompile_headers (${name} REUSE_FROM vantor_precompiled_tests)
  target_link_libraries (${name} PRIVATE ${ARG_UNPARSED_ARGUMENTS} vantor_test_support)

  set (properties TIMEOUT ${ARG_TIMEOUT} ENVIRONMENT DISPLAY=:987 RUN_SERIAL ${ARG_RUN_ALONE})
  if (ARG_THREADS)
    list (APPEND properties LABELS threads)
    add_dependencies (thread-tests ${name})
  endif()

  if (ARG_WITH_DISPLAY)
    # CMake starts each test of the program with this.
    set_target_properties (${name} PROPERTIES CROSSCOMPILING_EMULATOR ${CMAKE_SOURCE_DIR}/tools/with-display)
  endif()

  gtest_discover_tests (${name} NO_PRETTY_VALUES DISCOVERY_TIMEOUT 60 PROPERTIES ${properties})
endfunction()
