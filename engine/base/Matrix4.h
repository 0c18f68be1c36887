#pragma once

#include "engine/base/Quaternion.h"

namespace engine {

// Columns hold the images of the axes and the origin, as OpenGL reads them.
struct Matrix4 {
    float m[16] = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

    static Matrix4 Trs(Vector3 position, Quaternion rotation, Vector3 scale);
    static Matrix4 Perspective(float verticalDegrees, float aspect, float near, float far);
    static Matrix4 Orthographic(float halfHeight, float aspect, float near, float far);

    float& At(int row, int column) { return m[column * 4 + row]; }
    float At(int row, int column) const { return m[column * 4 + row]; }
    Matrix4 Inverse() const;            // identity when there is none
    Vector3 Point(Vector3 point) const; // with the division by w
    Vector3 Direction(Vector3 direction) const;

    friend Matrix4 operator*(const Matrix4& a, const Matrix4& b);
    friend Vector4 operator*(const Matrix4& a, Vector4 v);
};

} // namespace engine
