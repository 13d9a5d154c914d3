# Lets the program of the preset "linux" draw the pictures of another preset.

set (native ${CMAKE_SOURCE_DIR}/build/linux)

if (NOT EXISTS ${native}/build.ninja)
  execute_process (COMMAND ${CMAKE_COMMAND} --preset linux WORKING_DIRECTORY ${CMAKE_SOURCE_DIR} COMMAND_ERROR_IS_FATAL ANY)
endif()

add_custom_target (native_artwork
  COMMAND ${CMAKE_COMMAND} --build ${native} --target artwork
  BYPRODUCTS ${native}/artwork/artwork
  USES_TERMINAL)
add_executable (artwork IMPORTED GLOBAL)
set_target_properties (artwork PROPERTIES IMPORTED_LOCATION ${native}/artwork/artwork)
add_dependencies (artwork native_artwork)
