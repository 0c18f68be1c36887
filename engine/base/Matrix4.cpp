/*
 * Builds transform and projection matrices, inverts them and applies them to points and
 * directions. Vectors are columns, so in a * b the matrix b acts first. The brace lists here are
 * written column by column, as At indexes them, so each group of four numbers is a column and not
 * a row.
 */
#include "engine/base/Matrix4.h"

#include <cmath>
#include <utility>

#include "engine/base/Maths.h"

namespace engine {

Matrix4 Matrix4::Trs(Vector3 position, Quaternion rotation, Vector3 scale) {
    // Each column is a turned axis times its scale, so a point is scaled first, then turned, then
    // moved.
    const Vector3 x = rotation * Vector3::Right * scale.x, y = rotation * Vector3::Up * scale.y,
                  z = rotation * Vector3::Forward * scale.z;
    return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, position.x, position.y, position.z, 1}};
}

// The camera looks along +z, so depth grows with z.
Matrix4 Matrix4::Perspective(float verticalDegrees, float aspect, float near, float far) {
    // The lone 1 copies z into w for the later division. Depth then runs from -1 to 1: with near 1
    // and far 3, z = 1 gives (2 - 3) / 1 = -1 and z = 3 gives (6 - 3) / 3 = 1.
    const float f = 1 / std::tan(verticalDegrees * kDegToRad / 2);
    return {{f / aspect, 0, 0, 0, 0, f, 0, 0, 0, 0, (far + near) / (far - near), 1, 0, 0,
             -2 * far * near / (far - near), 0}};
}

Matrix4 Matrix4::Orthographic(float halfHeight, float aspect, float near, float far) {
    // Here w stays 1, so size does not depend on depth. With halfHeight 5 and aspect 2, x = 10
    // lands on the edge at 1.
    return {{1 / (halfHeight * aspect), 0, 0, 0, 0, 1 / halfHeight, 0, 0, 0, 0, 2 / (far - near), 0, 0, 0,
             -(far + near) / (far - near), 1}};
}

Matrix4 Matrix4::Inverse() const {
    // Gauss-Jordan elimination: the row steps that turn left into the identity turn right, which
    // starts as the identity, into the inverse.
    Matrix4 left = *this, right;
    for (int column = 0; column < 4; ++column) {
        int pivot = column;
        // Taking the largest entry as pivot limits rounding errors and avoids dividing by a 0 that
        // a row swap can remove.
        for (int row = column + 1; row < 4; ++row)
            if (std::abs(left.At(row, column)) > std::abs(left.At(pivot, column))) pivot = row;
        if (left.At(pivot, column) == 0) return {};
        for (int i = 0; i < 4; ++i) {
            std::swap(left.At(pivot, i), left.At(column, i));
            std::swap(right.At(pivot, i), right.At(column, i));
        }
        const float factor = 1 / left.At(column, column);
        for (int i = 0; i < 4; ++i) {
            left.At(column, i) *= factor;
            right.At(column, i) *= factor;
        }
        for (int row = 0; row < 4; ++row) {
            // Copied first, because the loop below overwrites this entry.
            const float part = left.At(row, column);
            if (row == column || part == 0) continue;
            for (int i = 0; i < 4; ++i) {
                left.At(row, i) -= left.At(column, i) * part;
                right.At(row, i) -= right.At(column, i) * part;
            }
        }
    }
    return right;
}

Vector3 Matrix4::Point(Vector3 point) const {
    const Vector4 v = *this * Vector4{point.x, point.y, point.z, 1};
    // With w = 0 there is no finite point, so the undivided coordinates are returned.
    return v.w == 0 || v.w == 1 ? Vector3(v.x, v.y, v.z) : Vector3(v.x, v.y, v.z) / v.w;
}

Vector3 Matrix4::Direction(Vector3 direction) const {
    // The 0 for w leaves out the translation.
    const Vector4 v = *this * Vector4{direction.x, direction.y, direction.z, 0};
    return {v.x, v.y, v.z};
}

Matrix4 operator*(const Matrix4& a, const Matrix4& b) {
    Matrix4 product;
    for (int column = 0; column < 4; ++column)
        for (int row = 0; row < 4; ++row) {
            float sum = 0;
            for (int i = 0; i < 4; ++i) sum += a.At(row, i) * b.At(i, column);
            product.At(row, column) = sum;
        }
    return product;
}

Vector4 operator*(const Matrix4& a, Vector4 v) {
    const auto row = [&](int r) {
        return a.At(r, 0) * v.x + a.At(r, 1) * v.y + a.At(r, 2) * v.z + a.At(r, 3) * v.w;
    };
    return {row(0), row(1), row(2), row(3)};
}

} // namespace engine
