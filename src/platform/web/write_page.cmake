# Writes the page that loads the linked program, in whose folder this runs. The page shows how much of it has come, so it must
# know the whole size.
set(size 0)
foreach(name IN ITEMS ${program}.wasm ${program}.data)
  if(EXISTS ${CMAKE_BINARY_DIR}/${name})
    file(SIZE ${CMAKE_BINARY_DIR}/${name} bytes)
    math(EXPR size "${size} + ${bytes}")
  endif()
endforeach()
# The texts that the page shows before the game can.
set(texts)
foreach(file IN LISTS languages)
  get_filename_component(language ${file} NAME_WE)
  file(STRINGS ${file} lines REGEX "\"Page\\." ENCODING UTF-8)
  list(JOIN lines "\n     " lines)
  string(APPEND texts "\n    ${language}: {${lines}},")
endforeach()
# This stands in the files' addresses, or a browser could take some of an older page.
file(TIMESTAMP ${CMAKE_BINARY_DIR}/${program}.wasm version %s)
configure_file(${CMAKE_BINARY_DIR}/${program}.js ${CMAKE_BINARY_DIR}/${program}.js @ONLY)
configure_file(${from} ${CMAKE_BINARY_DIR}/${to} @ONLY)
# This makes the files a fifth smaller than gzip, but is too slow to be done when somebody asks for them.
file(GLOB parts ${CMAKE_BINARY_DIR}/${to} ${CMAKE_BINARY_DIR}/${program}.js ${CMAKE_BINARY_DIR}/${program}.wasm ${CMAKE_BINARY_DIR}/${program}.data)
execute_process(COMMAND brotli --force ${parts} COMMAND_ERROR_IS_FATAL ANY)
