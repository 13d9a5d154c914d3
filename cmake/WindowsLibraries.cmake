# What JUCE needs on Windows: the system's import libraries, and libpng and libjpeg, which are built
# when this build folder is configured for the first time.

set (image_libraries ${CMAKE_BINARY_DIR}/image-libraries)

if (NOT EXISTS ${image_libraries}/lib/libjpeg.a)
  message (STATUS "Building libpng and libjpeg-turbo")
  execute_process (
    COMMAND ${CMAKE_SOURCE_DIR}/cmake/windows-libraries.sh ${image_libraries}
    OUTPUT_FILE ${image_libraries}.log
    ERROR_FILE ${image_libraries}.log
    RESULT_VARIABLE result)

  if (result)
    file (READ ${image_libraries}.log log)
    message (FATAL_ERROR "${log}")
  endif()
endif()

include_directories (SYSTEM ${image_libraries}/include)
add_compile_definitions (_WIN32_WINNT=0x0A00 WINVER=0x0A00)
add_compile_options (-Wno-cpp) # the framework has no DirectWrite with this compiler, and says so in each file
add_link_options (-static -s)

set (vantor_system_libraries
  ${image_libraries}/lib/libpng16.a ${image_libraries}/lib/libjpeg.a z
  ole32 oleaut32 uuid winmm ws2_32 wsock32 wininet version shlwapi imm32 comdlg32 gdi32 dxgi d2d1 dwrite shell32 rpcrt4)
