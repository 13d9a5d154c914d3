# A room is a static library named vantor_<room>. Its folders add their own sources with
# target_sources; what a room may see is what it links, and tools/check-includes holds it to that.

set (vantor_warnings
  -Wall -Wextra -Werror -Wpedantic -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual -Wcast-align -Wconversion
  -Wsign-conversion -Wsign-compare -Wunreachable-code -Wredundant-decls -Wno-ignored-qualifiers -Wno-missing-field-initializers)

# Reading the framework's headers is three quarters of the work on most sources, so it is done once. The lint reads
# the sources without this help, and so finds a missing include.
function (vantor_precompile name)
  add_library (${name} OBJECT ${CMAKE_SOURCE_DIR}/cmake/empty.cpp)
  target_compile_options (${name} PRIVATE ${vantor_warnings})
  target_link_libraries (${name} PRIVATE vantor_framework)
  target_precompile_headers (${name} PRIVATE <juce_audio_processors/juce_audio_processors.h> ${ARGN})
endfunction()

vantor_precompile (vantor_precompiled)

# Our own code: warnings on, and the framework's headers precompiled.
function (vantor_own_code target)
  target_compile_options (${target} PRIVATE ${vantor_warnings})
  target_precompile_headers (${target} REUSE_FROM vantor_precompiled)
endfunction()

function (vantor_add_room name)
  add_library (${name} STATIC)
  target_include_directories (${name} PUBLIC ${CMAKE_SOURCE_DIR})
  target_link_libraries (${name} PUBLIC ${ARGN})
  vantor_own_code (${name})
endfunction()
