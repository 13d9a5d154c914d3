# A room is a static library named vantor_<room>. Its folders add their own sources with
# target_sources; what a room may see is what it links.

set (vantor_warnings
  -Wall -Wextra -Werror -Wpedantic -Wshadow -Wnon-virtual-dtor -Woverloaded-virtual -Wcast-align -Wconversion
  -Wsign-conversion -Wsign-compare -Wunreachable-code -Wredundant-decls -Wno-ignored-qualifiers -Wno-missing-field-initializers)

function (vantor_add_room name)
  add_library (${name} STATIC)
  target_include_directories (${name} PUBLIC ${CMAKE_SOURCE_DIR})
  target_compile_options (${name} PRIVATE ${vantor_warnings})
  target_link_libraries (${name} PUBLIC ${ARGN})
endfunction()
