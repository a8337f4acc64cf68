#include "platform/draw/graphics_device.h"

#include "platform/base/log_sink.h"

#include <epoxy/gl.h>

#include <cmath>
#include <string>

namespace engine::device {

namespace {

int generation = 0;
bool isAvailable = false;

unsigned Compile(unsigned argKind, const char* argHead, const char* argSource) {
    const char* parts[] = {"#version 300 es\nprecision highp float;\n", argHead, argSource};
    const unsigned shader = glCreateShader(argKind);
    glShaderSource(shader, 3, parts, nullptr);
    glCompileShader(shader);
    int compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        std::string message(2048, '\0');
        int length = 0;
        glGetShaderInfoLog(shader, static_cast<int>(message.size()), &length, message.data());
        message.resize(static_cast<std::size_t>(length));
        log_sink::Write(LogLevel::Error, "A shader does not compile: " + message);
    }
    return shader;
}

}  // namespace

int Generation() {
    return generation;
}
bool IsAvailable() {
    return isAvailable;
}

void Begin() {
    ++generation;
    isAvailable = true;
}

void End() {
    isAvailable = false;
}

unsigned MakeProgram(const char* argHead, const char* argVertexSource, const char* argFragmentSource) {
    const unsigned program = glCreateProgram();
    for (const unsigned shader : {Compile(GL_VERTEX_SHADER, argHead, argVertexSource),
                                  Compile(GL_FRAGMENT_SHADER, argHead, argFragmentSource)}) {
        glAttachShader(program, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    int linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    if (!linked) log_sink::Write(LogLevel::Error, "A shader program does not link");
    return program;
}

void SetScissor(const Rect& argPlace, int argPixelWidth, int argPixelHeight) {
    const auto pixel = [](float argAt, int argPixels) {
        return static_cast<int>(std::lround((argAt + 1.0f) * 0.5f * static_cast<float>(argPixels)));
    };
    const int x = pixel(argPlace.x, argPixelWidth), y = pixel(argPlace.y, argPixelHeight);
    glEnable(GL_SCISSOR_TEST);
    glScissor(x, y, pixel(argPlace.XMax(), argPixelWidth) - x, pixel(argPlace.YMax(), argPixelHeight) - y);
}

}  // namespace engine::device
