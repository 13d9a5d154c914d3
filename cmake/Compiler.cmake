# What every source is compiled with, the framework's too.

find_program (CCACHE ccache)
if (CCACHE)
  # Relative paths let several checkouts share one cache; the framework prints its time of compilation.
  # The rest lets the cache serve sources that use a precompiled header.
  set (launcher ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1
      CCACHE_SLOPPINESS=time_macros,pch_defines CCACHE_DEPEND=1
      CCACHE_INODECACHE=1 ${CCACHE})
  set (CMAKE_C_COMPILER_LAUNCHER ${launcher})
  set (CMAKE_CXX_COMPILER_LAUNCHER ${launcher})
endif()

if (CMAKE_SYSTEM_NAME STREQUAL "Linux" AND CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
  # "One in a process" means one for each plug-in library; several of ours live in one workstation.
  add_compile_options ($<$<COMPILE_LANGUAGE:CXX>:-fno-gnu-unique>)
endif()

# Programs are compiled like libraries, so that one precompiled header serves both.
set (CMAKE_CXX_COMPILE_OPTIONS_PIE ${CMAKE_CXX_COMPILE_OPTIONS_PIC})

add_compile_options (-ffunction-sections -fdata-sections)
add_link_options (-Wl,--gc-sections)

if (VANTOR_SANITIZER)
  add_compile_options (-fsanitize=${VANTOR_SANITIZER} -fno-sanitize-recover=all -fno-omit-frame-pointer -O1 -g1)
  add_link_options (-fsanitize=${VANTOR_SANITIZER})
endif()
