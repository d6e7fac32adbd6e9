# Headers that nearly every file includes are read once, for reading them took half the time of an ordinary file: the standard
# library's, and for screens (all that uses the kit) those of the rooms below, too.
set(STANDARD_HEADERS <algorithm> <array> <chrono> <cmath> <functional> <limits> <list> <map> <memory> <mutex> <optional> <set>
  <span> <string> <string_view> <tuple> <utility> <variant> <vector>)
set(SCREEN_HEADERS assets/asset_store.h assets/skin.h controls/button.h core/log.h core/loop.h core/resources.h core/texts.h
  display/fit_box.h display/images.h model/model.h)

#   read_once(TARGET room...): the rooms that it uses
function(read_once name)
  if(EMSCRIPTEN)
    return()
  endif()
  set(owner core)
  foreach(room IN LISTS ARGN)
    if(TARGET ${room})
      get_target_property(known ${room} HEADERS_READ_BY)
      if(known STREQUAL kit)
        set(owner kit)
      endif()
    endif()
  endforeach()
  if(name STREQUAL kit)
    set(owner kit)
  endif()
  set_property(TARGET ${name} PROPERTY HEADERS_READ_BY ${owner})
  if(NOT name STREQUAL owner)
    target_precompile_headers(${name} REUSE_FROM ${owner})
    return()
  endif()

  target_precompile_headers(${name} PRIVATE ${STANDARD_HEADERS})
  set(headers)
  if(name STREQUAL kit)
    list(TRANSFORM SCREEN_HEADERS PREPEND ${PROJECT_SOURCE_DIR}/src/)
    target_precompile_headers(${name} PRIVATE ${SCREEN_HEADERS})
    file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${PROJECT_SOURCE_DIR}/src ${PROJECT_SOURCE_DIR}/src/*.h)
    list(FILTER headers INCLUDE REGEX "^(core|platform|display|controls|sound|wire|messages|model|services|assets)/")
  endif()
  # The result holds paths of this clone. The cache compares this instead, or other clones would find nothing in it.
  set(sum ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.pch.sum)
  add_custom_command(OUTPUT ${sum} DEPENDS ${headers}
    COMMAND ${CMAKE_COMMAND} -E echo "${CMAKE_CXX_COMPILER_VERSION} ${STANDARD_HEADERS}" > ${sum}
    COMMAND ${CMAKE_COMMAND} -E sha256sum ${headers} CMakeLists.txt >> ${sum}
    WORKING_DIRECTORY ${PROJECT_SOURCE_DIR}/src VERBATIM)
  add_custom_target(${name}_headers DEPENDS ${sum})
  add_dependencies(${name} ${name}_headers)
endfunction()

# A room is one folder of src/ and one library. It uses only the rooms and libraries named here.
#   room(display USES platform GLES)
function(room name)
  cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${name}/*.cpp)
  if(EMSCRIPTEN)
    list(FILTER sources EXCLUDE REGEX "/platform/(native|headless)/")
  else()
    list(FILTER sources EXCLUDE REGEX "/platform/(web|headless)/")
  endif()
  if(sources)
    add_library(${name} STATIC ${sources})
    target_link_libraries(${name} PUBLIC settings ${ARG_USES})
    read_once(${name} ${ARG_USES})
  else()
    add_library(${name} INTERFACE)
    target_link_libraries(${name} INTERFACE settings ${ARG_USES})
  endif()
endfunction()

# The tests of one room: every file of tests/NAME in one program, NAME_test.
function(room_tests name)
  cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
  file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${name}/*.cpp)
  if(sources)
    add_executable(${name}_test ${sources})
    target_link_libraries(${name}_test PRIVATE ${name} testing ${ARG_USES})
    read_once(${name}_test ${name})
    add_test(NAME ${name} COMMAND ${name}_test WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  endif()
endfunction()
