# Run in the folder of the linked program: writes the page that loads it.
set(size 0)
foreach(name IN ITEMS ${program}.wasm ${program}.data)
  if(EXISTS ${CMAKE_BINARY_DIR}/${name})
    file(SIZE ${CMAKE_BINARY_DIR}/${name} bytes)
    math(EXPR size "${size} + ${bytes}")
  endif()
endforeach()
configure_file(${from} ${CMAKE_BINARY_DIR}/${to} @ONLY)
