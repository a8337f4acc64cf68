#pragma once

#include "platform/base/families.h"

#include <algorithm>
#include <stdexcept>
#include <vector>

namespace KRT {

// A two-dimensional array, stored row by row. operator() throws std::out_of_range for a cell outside of it.
template <typename T>
class KRT2DArray {
public:
    KRT2DArray() = default;
    KRT2DArray(int argWidth, int argHeight)
        : width(std::max(argWidth, 0)),
          height(std::max(argHeight, 0)),
          data(static_cast<std::size_t>(width) * static_cast<std::size_t>(height)) {}

    int Width() const { return width; }
    int Height() const { return height; }

    decltype(auto) operator()(int argX, int argY) { return data[Place(argX, argY)]; }
    decltype(auto) operator()(int argX, int argY) const { return data[Place(argX, argY)]; }
    T SafeGetOrDefault(int argX, int argY, T argDefault) const {
        return Contains(argX, argY) ? T((*this)(argX, argY)) : argDefault;
    }

    void FillArrayWithValue(const T& argValue) { std::fill(data.begin(), data.end(), argValue); }
    int GetValueCount(const T& argValue) const {
        return static_cast<int>(std::count(data.begin(), data.end(), argValue));
    }

    std::vector<T>& GetData() { return data; }
    const std::vector<T>& GetData() const { return data; }
    // Has no effect unless argData has Width() * Height() elements.
    void SetData(std::vector<T> argData) {
        if (argData.size() == data.size()) data = std::move(argData);
    }
    // Copies the size as well.
    static void CopyArrayData(KRT2DArray& argCopyTo, const KRT2DArray& argCopyFrom) { argCopyTo = argCopyFrom; }

private:
    bool Contains(int argX, int argY) const { return argX >= 0 && argX < width && argY >= 0 && argY < height; }
    std::size_t Place(int argX, int argY) const {
        if (!Contains(argX, argY)) throw std::out_of_range("The cell is outside of the array");
        return static_cast<std::size_t>(argX) + static_cast<std::size_t>(argY) * static_cast<std::size_t>(width);
    }

    int width = 0;
    int height = 0;
    std::vector<T> data;
};

using KRT2DBoolArray = KRT2DArray<bool>;
using KRT2DIntArray = KRT2DArray<int>;
using KRT2DFloatArray = KRT2DArray<float>;

}  // namespace KRT
