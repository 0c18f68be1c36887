#pragma once

// Declares that content can create or set a type. Headers need only this; the fields are listed in the .cpp
// with engine/type/Fields.h.
namespace engine {

class TypeInfo;
template <class T>
class TypeBuilder;

} // namespace engine

// A family of types that content picks from by name: components, assets, tree tasks, script actions, ...
// Names are unique within a family. The root itself is abstract and derives from Referable.
#define DESCRIBED_ROOT(Class)                                  \
public:                                                        \
    using Self = Class;                                        \
    using Super = void;                                        \
    static const ::engine::TypeInfo& StaticType();             \
    virtual const ::engine::TypeInfo& DynamicType() const = 0; \
                                                               \
private:                                                       \
    friend class ::engine::TypeBuilder<Class>;                 \
    static void DescribeFields(::engine::TypeBuilder<Class>& type);

// A member of such a family, or a base class within it.
#define DESCRIBED(Class, Base)                                                      \
public:                                                                             \
    using Self = Class;                                                             \
    using Super = Base;                                                             \
    static const ::engine::TypeInfo& StaticType();                                  \
    const ::engine::TypeInfo& DynamicType() const override { return StaticType(); } \
                                                                                    \
private:                                                                            \
    friend class ::engine::TypeBuilder<Class>;                                      \
    static void DescribeFields(::engine::TypeBuilder<Class>& type);

// A struct that is a field's value; it stays copyable and has no base.
#define RECORD(Class)                              \
    using Self = Class;                            \
    using Super = void;                            \
    static const ::engine::TypeInfo& StaticType(); \
    static void DescribeFields(::engine::TypeBuilder<Class>& type);
