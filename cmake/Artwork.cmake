# vantor_add_artwork (<library> <set> [<other set>...]): draws a window's set of pictures and embeds it in the library,
# which then has the function Vantor::<set>Artwork(). The other sets are those whose drawing code it calls.

# The drawing program can't run as a Windows program, and would take minutes under a sanitiser.
if (CMAKE_CROSSCOMPILING OR VANTOR_SANITIZER)
  set (vantor_borrows_artwork ON)
endif()

function (vantor_add_artwork library set)
  set (source ${CMAKE_CURRENT_BINARY_DIR}/${set}Artwork.cpp)
  set (data ${CMAKE_CURRENT_BINARY_DIR}/${set}Artwork.data)

  # A set is drawn again when its own code or the shared drawing code has changed, not when another set's has.
  list (TRANSFORM ARGN PREPEND vantor_drawing_ OUTPUT_VARIABLE others)
  set (drawing vantor_drawing vantor_drawing_${set} ${others})
  if (vantor_borrows_artwork)
    set (drawing artwork $<TARGET_FILE:artwork>)
  endif()

  add_custom_command (OUTPUT ${source} ${data}
    COMMAND ${CMAKE_COMMAND} -E env DISPLAY=:987 $<TARGET_FILE:artwork> ${set} ${source}
    DEPENDS ${drawing}
    COMMENT "Drawing the pictures of ${set}"
    VERBATIM)
  set_source_files_properties (${source} PROPERTIES OBJECT_DEPENDS ${data})

  add_library (vantor_${set}_artwork STATIC ${source})
  target_include_directories (vantor_${set}_artwork PRIVATE ${CMAKE_SOURCE_DIR})
  target_link_libraries (vantor_${set}_artwork PRIVATE vantor_framework)
  target_link_libraries (${library} PUBLIC vantor_${set}_artwork)
endfunction()
