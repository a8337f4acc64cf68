# A precompiled header with standard headers only, which nearly all targets use.
file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/standard.cpp CONTENT "")
add_library(standard STATIC ${CMAKE_BINARY_DIR}/standard.cpp)
target_precompile_headers(standard PRIVATE
  <algorithm> <array> <atomic> <chrono> <cmath> <cstdint> <functional> <map> <memory> <mutex> <optional> <set> <string>
  <string_view> <type_traits> <unordered_map> <unordered_set> <utility> <variant> <vector>)

# Makes one folder of src/ a library: house_folder(SOURCES a.cpp b.cpp USES foundation PkgConfig::ICU)
# It is named after its path: game/model becomes game_model.
# ./check and ./play compile a dozen sources of a folder at a time, so two of them must not use the same name in their
# unnamed namespaces. Sources that must be compiled alone are listed under ALONE.
function(house_folder)
  cmake_parse_arguments(FOLDER "" "" "SOURCES;ALONE;USES" ${ARGN})
  list(APPEND FOLDER_SOURCES ${FOLDER_ALONE})
  set_source_files_properties(${FOLDER_ALONE} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
  file(RELATIVE_PATH name ${PROJECT_SOURCE_DIR}/src ${CMAKE_CURRENT_SOURCE_DIR})
  string(REPLACE "/" "_" name ${name})
  set_property(GLOBAL APPEND PROPERTY HOUSE_FOLDERS ${name})
  # A source that includes all headers of the folder, so that unused ones are compiled, too.
  file(GLOB headers CONFIGURE_DEPENDS RELATIVE ${PROJECT_SOURCE_DIR}/src *.h)
  list(TRANSFORM headers REPLACE "(.+)" "#include \"\\1\"\n")
  list(JOIN headers "" headers)
  file(CONFIGURE OUTPUT headers.cpp CONTENT "${headers}" @ONLY)
  add_library(${name} STATIC ${FOLDER_SOURCES} ${CMAKE_CURRENT_BINARY_DIR}/headers.cpp)
  target_precompile_headers(${name} REUSE_FROM standard)
  target_include_directories(${name} PUBLIC ${PROJECT_SOURCE_DIR}/src)
  target_link_libraries(${name} PUBLIC ${FOLDER_USES})
endfunction()

# Makes the tests of one folder a program: house_tests(SOURCES a_test.cpp USES foundation)
# With RUNS 4, they are run as four tests in parallel, main_1 to main_4, each with a quarter of them.
function(house_tests)
  cmake_parse_arguments(TESTS "" "RUNS" "SOURCES;ALONE;USES" ${ARGN})
  list(APPEND TESTS_SOURCES ${TESTS_ALONE})
  set_source_files_properties(${TESTS_ALONE} PROPERTIES SKIP_UNITY_BUILD_INCLUSION ON)
  file(RELATIVE_PATH name ${PROJECT_SOURCE_DIR}/tests ${CMAKE_CURRENT_SOURCE_DIR})
  string(REPLACE "/" "_" name ${name})
  add_executable(${name}_tests ${TESTS_SOURCES})
  target_precompile_headers(${name}_tests REUSE_FROM standard)
  target_include_directories(${name}_tests PRIVATE ${PROJECT_SOURCE_DIR}/tests)
  target_link_libraries(${name}_tests PRIVATE ${TESTS_USES} tests_support GTest::gtest)
  set_target_properties(${name}_tests PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/tests)
  if("platform_program" IN_LIST TESTS_USES)
    add_dependencies(${name}_tests content)
  endif()
  if(NOT TESTS_RUNS)
    add_test(NAME ${name} COMMAND ${name}_tests WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
    return()
  endif()
  foreach(run RANGE 1 ${TESTS_RUNS})
    math(EXPR index "${run} - 1")
    add_test(NAME ${name}_${run} COMMAND ${name}_tests WORKING_DIRECTORY ${PROJECT_SOURCE_DIR})
    set_tests_properties(${name}_${run} PROPERTIES
      ENVIRONMENT "GTEST_TOTAL_SHARDS=${TESTS_RUNS};GTEST_SHARD_INDEX=${index}")
  endforeach()
endfunction()
