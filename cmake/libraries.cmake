# The libraries of others, under one name each on both targets: SDL, GLES, FREETYPE, XML, ZLIB, JPEG, HEADERS (those that are
# hardly more), and EGL, CURL and PANGO, which a page does without; on the desktop also SQLITE, BOOST and, for tests, PNG.
foreach(name IN ITEMS SDL GLES EGL FREETYPE XML ZLIB JPEG CURL PANGO HEADERS)
  add_library(${name} INTERFACE)
endforeach()
target_include_directories(HEADERS SYSTEM INTERFACE ${DEPS}/common)

if(EMSCRIPTEN)
  # emcc and its like think for half a second before they hand a file to their program, which can be asked directly.
  execute_process(COMMAND em++ -fwasm-exceptions -sUSE_SDL=0 --cflags
    OUTPUT_VARIABLE flags OUTPUT_STRIP_TRAILING_WHITESPACE COMMAND_ERROR_IS_FATAL ANY)
  execute_process(COMMAND em-config CLANG_ADD_VERSION
    OUTPUT_VARIABLE version OUTPUT_STRIP_TRAILING_WHITESPACE COMMAND_ERROR_IS_FATAL ANY)
  set(CMAKE_CXX_COMPILE_OBJECT "clang++-${version} ${flags} <DEFINES> <INCLUDES> <FLAGS> -o <OBJECT> -c <SOURCE>")
  set(CMAKE_CXX_ARCHIVE_CREATE "llvm-ar-${version} qc <TARGET> <OBJECTS>")
  set(CMAKE_CXX_ARCHIVE_FINISH "")
  target_link_options(settings INTERFACE -fwasm-exceptions -sUSE_SDL=0)
  # This saves a class, and the name of that class, for each lambda in a std::function: a tenth less to download.
  target_compile_definitions(settings INTERFACE _LIBCPP_ABI_OPTIMIZED_FUNCTION _LIBCPP_NO_RTTI)
  target_include_directories(HEADERS SYSTEM INTERFACE ${DEPS}/include)
  target_compile_definitions(HEADERS INTERFACE FMT_HEADER_ONLY)
  target_include_directories(SDL SYSTEM INTERFACE ${DEPS}/include/SDL2)
  target_include_directories(FREETYPE SYSTEM INTERFACE ${DEPS}/include/freetype2)
  target_link_directories(settings INTERFACE ${DEPS}/lib)
  target_link_libraries(SDL INTERFACE SDL2)
  target_link_libraries(FREETYPE INTERFACE freetype HEADERS)
  target_link_libraries(XML INTERFACE pugixml HEADERS)
  target_link_libraries(ZLIB INTERFACE z HEADERS)
  target_link_libraries(JPEG INTERFACE turbojpeg HEADERS)
else()
  find_package(fmt REQUIRED) # compiled into each file that formats, it would take most of its time
  target_link_libraries(HEADERS INTERFACE fmt::fmt)
  find_package(PkgConfig REQUIRED)
  foreach(pair IN ITEMS SDL=sdl2 GLES=glesv2 EGL=egl FREETYPE=freetype2 XML=pugixml ZLIB=zlib JPEG=libturbojpeg CURL=libcurl PANGO=pangocairo SQLITE=sqlite3 PNG=libpng)
    string(REPLACE "=" ";" pair ${pair})
    list(GET pair 0 name)
    list(GET pair 1 package)
    pkg_check_modules(${name}_PACKAGE REQUIRED IMPORTED_TARGET ${package})
    if(NOT TARGET ${name})
      add_library(${name} INTERFACE)
    endif()
    target_link_libraries(${name} INTERFACE PkgConfig::${name}_PACKAGE)
  endforeach()
  # It asks for "-pthread", which would need precompiled headers of its own.
  set_property(TARGET PkgConfig::PANGO_PACKAGE PROPERTY INTERFACE_COMPILE_OPTIONS)
  find_package(Threads REQUIRED)
  add_library(BOOST INTERFACE)
  target_link_libraries(BOOST INTERFACE Threads::Threads)
endif()
