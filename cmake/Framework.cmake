# JUCE, compiled once as vantor_framework; everything else links that library.

if (WIN32)
  include (WindowsLibraries)
  find_package (JUCE 7.0.5 REQUIRED PATHS /usr/lib/x86_64-linux-gnu/cmake NO_CMAKE_FIND_ROOT_PATH)
else()
  find_package (JUCE 7.0.5 REQUIRED)
  find_package (PNG REQUIRED)
  find_package (JPEG REQUIRED)
  set (vantor_system_libraries PNG::PNG JPEG::JPEG ${CMAKE_DL_LIBS})
endif()

add_library (vantor_framework STATIC)
target_link_libraries (vantor_framework
  PRIVATE juce::juce_audio_utils juce::juce_dsp
  PUBLIC ${vantor_system_libraries})
target_compile_definitions (vantor_framework
  PUBLIC
    JUCE_DISPLAY_SPLASH_SCREEN=0
    JUCE_PLUGINHOST_VST=1
    JUCE_PLUGINHOST_VST3=1
    JUCE_STRICT_REFCOUNTEDPOINTER=1
    JUCE_USE_CURL=0
    JUCE_USE_FLAC=0
    JUCE_USE_OGGVORBIS=0
    JUCE_VST3_CAN_REPLACE_VST2=0
    JUCE_WEB_BROWSER=0
    VST_LOGGING=0
    $<$<CONFIG:Debug>:DEBUG=1>
    $<$<NOT:$<CONFIG:Debug>>:NDEBUG=1>
  INTERFACE
    $<TARGET_PROPERTY:vantor_framework,COMPILE_DEFINITIONS>)
target_include_directories (vantor_framework
  SYSTEM PUBLIC ${CMAKE_SOURCE_DIR}/platform/vst2
  INTERFACE $<TARGET_PROPERTY:vantor_framework,INCLUDE_DIRECTORIES>)

# The framework changes the working folder, which belongs to the whole DAW.
target_sources (vantor_framework PRIVATE ${CMAKE_SOURCE_DIR}/cmake/working-folder.cpp)
set_source_files_properties (${CMAKE_SOURCE_DIR}/cmake/working-folder.cpp PROPERTIES
  COMPILE_OPTIONS -isystem${JUCE_MODULES_DIR}) # or the lint would find the framework's own faults
target_link_options (vantor_framework INTERFACE
  LINKER:--wrap=_ZNK4juce4File28setAsCurrentWorkingDirectoryEv LINKER:--wrap=execvp)

if (WIN32)
  # A file dialog that is deleted delivers the DAW's messages.
  target_sources (vantor_framework PRIVATE ${CMAKE_SOURCE_DIR}/cmake/file-dialog.cpp)
  set_source_files_properties (${JUCE_MODULES_DIR}/juce_gui_basics/juce_gui_basics.cpp PROPERTIES
    COMPILE_DEFINITIONS dispatchNextMessageOnSystemQueue=answerOtherThreads)
else()
  # The framework closes a descriptor twice that it has opened with fdopen, and the file of another thread with it.
  target_sources (vantor_framework PRIVATE ${CMAKE_SOURCE_DIR}/cmake/fdopen.c)
  target_link_options (vantor_framework INTERFACE LINKER:--wrap=fdopen)
endif()

if (VANTOR_SANITIZER)
  target_sources (vantor_framework PRIVATE ${CMAKE_SOURCE_DIR}/cmake/sanitizers.c)
  target_link_options (vantor_framework INTERFACE LINKER:--undefined=vantorSanitizerSettings)
endif()
if (VANTOR_SANITIZER MATCHES undefined)
  # The framework's own undefined behaviour is not ours to find, and looking for it takes minutes a file.
  target_compile_options (vantor_framework PRIVATE -fno-sanitize=undefined)
endif()
