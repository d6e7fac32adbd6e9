# Headers that nearly every file includes are read once, for reading them took half the time of an ordinary file. Three targets
# read them, and each other target shares what one of the three has read. `core` reads the standard library's headers, `kit` also
# those that screens need, and `game_app` also those that the tests of screens need.
set(STANDARD_HEADERS <algorithm> <array> <chrono> <cmath> <functional> <limits> <list> <map> <memory> <mutex> <optional> <set>
  <span> <string> <string_view> <tuple> <utility> <variant> <vector>)
set(SCREEN_HEADERS assets/asset_store.h assets/skin.h controls/button.h core/log.h core/loop.h core/resources.h core/texts.h
  display/fit_box.h display/images.h model/model.h)

#   share_headers(TARGET core|kit|game_app)
function(share_headers name reader)
  if(NOT name STREQUAL reader)
    target_precompile_headers(${name} REUSE_FROM ${reader})
    return()
  endif()

  target_precompile_headers(${name} PRIVATE ${STANDARD_HEADERS})
  set(headers)
  if(NOT name STREQUAL core)
    list(TRANSFORM SCREEN_HEADERS REPLACE ".+" "\"\\0\"") # with quotes, or CMake writes paths of this clone
    target_precompile_headers(${name} PRIVATE ${SCREEN_HEADERS})
    file(GLOB_RECURSE headers CONFIGURE_DEPENDS RELATIVE ${PROJECT_SOURCE_DIR} ${PROJECT_SOURCE_DIR}/src/*.h
      ${PROJECT_SOURCE_DIR}/practice/*.h ${PROJECT_SOURCE_DIR}/tests/testing/*.h)
  endif()
  if(name STREQUAL kit)
    list(FILTER headers INCLUDE REGEX "^src/(core|platform|display|controls|sound|wire|messages|model|services|assets)/")
  elseif(name STREQUAL game_app)
    target_precompile_headers(${name} PRIVATE [["testing/seat.h"]])
  endif()
  # An updated package brings headers that are older than this result. Only the list of packages shows that they are new.
  set_source_files_properties(${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.cxx
    PROPERTIES OBJECT_DEPENDS /var/lib/dpkg/status)
  list(SORT headers) # or each clone has them in another order
  # The result holds paths of this clone. ccache compares this sum instead, or it would have nothing for other clones.
  set(sum ${CMAKE_CURRENT_BINARY_DIR}/CMakeFiles/${name}.dir/cmake_pch.hxx.pch.sum)
  list(TRANSFORM headers PREPEND ${PROJECT_SOURCE_DIR}/ OUTPUT_VARIABLE files)
  add_custom_command(OUTPUT ${sum} DEPENDS ${files} ${PROJECT_SOURCE_DIR}/src/CMakeLists.txt
    COMMAND ${CMAKE_COMMAND} -E echo "${CMAKE_CXX_COMPILER_VERSION} ${STANDARD_HEADERS}" > ${sum}
    COMMAND ${CMAKE_COMMAND} -E sha256sum ${headers} src/CMakeLists.txt >> ${sum}
    WORKING_DIRECTORY ${PROJECT_SOURCE_DIR} VERBATIM)
  add_custom_target(${name}_headers DEPENDS ${sum})
  add_dependencies(${name} ${name}_headers)
endfunction()

# Puts one file, which includes all others, in the place of a folder's files; those with options of their own stay. So a page
# compiles in a third of the time. All unnamed namespaces of a folder become one: a name that stands twice there is an error.
function(join_folders list)
  foreach(source IN LISTS ${list})
    get_source_file_property(options ${source} COMPILE_OPTIONS)
    if(options)
      list(APPEND files ${source})
      continue()
    endif()
    # Paths from src/, or ccache would have nothing for other clones. CMake's own UNITY_BUILD writes whole paths.
    cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${PROJECT_SOURCE_DIR}/src)
    cmake_path(GET source PARENT_PATH folder)
    string(APPEND includes_${folder} "#include \"${source}\"\n")
    list(APPEND folders ${folder})
  endforeach()
  list(REMOVE_DUPLICATES folders)
  foreach(folder IN LISTS folders)
    set(joined ${CMAKE_CURRENT_BINARY_DIR}/joined/${folder}.cpp)
    file(CONFIGURE OUTPUT ${joined} CONTENT "${includes_${folder}}")
    list(APPEND files ${joined})
  endforeach()
  set(${list} ${files} PARENT_SCOPE)
endfunction()

# A room is one folder of src/ and one library. It uses only the rooms and libraries named here.
#   room(display USES platform GLES)
function(room name)
  cmake_parse_arguments(ARG "" "" "USES" ${ARGN})
  file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_CURRENT_SOURCE_DIR}/${name}/*.cpp)
  if(EMSCRIPTEN)
    list(FILTER sources EXCLUDE REGEX "/platform/(native|headless)/")
    join_folders(sources)
  else()
    list(FILTER sources EXCLUDE REGEX "/platform/(web|headless)/")
  endif()
  if(sources)
    add_library(${name} STATIC ${sources})
    target_link_libraries(${name} PUBLIC settings ${ARG_USES})
    if(TARGET kit) # all rooms from there on have screens
      share_headers(${name} kit)
    else()
      share_headers(${name} core)
    endif()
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
    if(ARG_USES MATCHES "game_app|practice_world")
      share_headers(${name}_test game_app)
    else()
      share_headers(${name}_test core)
    endif()
    add_test(NAME ${name} COMMAND ${name}_test WORKING_DIRECTORY ${CMAKE_SOURCE_DIR})
  endif()
endfunction()
