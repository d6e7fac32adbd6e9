# Run in the folder of the linked program: writes the page that loads it. It tells how much has come, so it must know how much
# there is.
set(size 0)
foreach(name IN ITEMS ${program}.wasm ${program}.data)
  if(EXISTS ${CMAKE_BINARY_DIR}/${name})
    file(SIZE ${CMAKE_BINARY_DIR}/${name} bytes)
    math(EXPR size "${size} + ${bytes}")
  endif()
endforeach()
# What it says before the game can.
set(texts)
foreach(file IN LISTS languages)
  get_filename_component(language ${file} NAME_WE)
  file(STRINGS ${file} lines REGEX "\"Page\\." ENCODING UTF-8)
  list(JOIN lines "\n     " lines)
  string(APPEND texts "\n    ${language}: {${lines}},")
endforeach()
configure_file(${from} ${CMAKE_BINARY_DIR}/${to} @ONLY)
# A fifth smaller than with gzip, but too slow to be done when somebody asks.
file(GLOB parts ${CMAKE_BINARY_DIR}/${to} ${CMAKE_BINARY_DIR}/${program}.js ${CMAKE_BINARY_DIR}/${program}.wasm ${CMAKE_BINARY_DIR}/${program}.data)
execute_process(COMMAND brotli --force ${parts} COMMAND_ERROR_IS_FATAL ANY)
