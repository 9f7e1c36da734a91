#pragma once
#include "engine/base/Color.h"
#include "engine/base/Record.h"
#include "engine/base/Ref.h"
#include "engine/base/Vector.h"
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Asset;
struct ContentPlace;

// A value in a content file, which knows where it stands there. When the value doesn't fit, Read reports that, and leaves `to` as it was.
class Reader
{
public:
    void Read(bool& to);
    void Read(int& to);
    void Read(uint32_t& to);
    void Read(float& to);
    void Read(std::string& to);
    void Read(Vector2& to);
    void Read(Vector3& to);
    void Read(Color& to);

    bool IsList() const;
    bool IsText() const;
    bool IsNumber() const;
    bool IsRecord() const;
    size_t Count() const;
    Reader At(size_t index) const;
    // The member of that name. When there is none, the result is a value of no kind: IsList, IsText and so on are false.
    Reader Member(std::string_view name) const;
    bool Has(std::string_view name) const;
    void Members(const std::function<void(std::string_view name, Reader value)>& each) const;
    std::string Text() const { std::string text; const_cast<Reader*>(this)->Read(text); return text; }

    // Logs an error about this value, with its file, object, component and field.
    void Fail(std::string_view message) const;
    // Reports an unknown name, and suggests the nearest of the known ones.
    void FailUnknown(std::string_view unknown, const std::vector<std::string_view>& known) const;

    using Resolve = bool (*)(SceneObject& object, RefBase& to);
    void ReadReference(RefBase& to, Resolve resolve, std::string_view type);
    // Reads settings: the path of a file such as "/settings/night", or their fields written in place. A null pointer when there are none.
    Asset* ReadAsset();

    const void* node = nullptr;
    const ContentPlace* place = nullptr;
    const Reader* outer = nullptr;
    std::string_view name = {};
    int index = -1;
};

// "; did you mean "x"?" for the nearest of the known names; nothing when none is near.
std::string DidYouMean(std::string_view unknown, const std::vector<std::string_view>& known);

template<class T> constexpr bool isList = false;
template<class T> constexpr bool isList<std::vector<T>> = true;
template<class T> constexpr bool isMap = false;
template<class T> constexpr bool isMap<std::map<std::string, T>> = true;
template<class T> constexpr bool isRef = false;
template<class T> constexpr bool isRef<Ref<T>> = true;
template<class T> concept ReadByHand = requires(Reader& reader, T& to) { ReadContent(reader, to); };

template<class T> T* Part(SceneObject& object);

template<class T> void ReadValue(Reader from, T& to);
// Reads a record member by member. A type with its own ReadContent can call this for its long form.
template<class T> void ReadRecord(Reader from, T& to)
{
    from.Members([&](std::string_view name, Reader value) {
        bool found = false;
        std::vector<std::string_view> known;
        ForMembers(to, [&](std::string_view member, auto& field) {
            known.push_back(member);
            if (member == name) { found = true; ReadValue(value, field); }
        });
        if (!found) value.FailUnknown(name, known);
    });
}

// Reads a field of any type that content can set. A type that shall be written differently gets a function ReadContent(Reader&, T&) beside it.
template<class T> void ReadValue(Reader from, T& to)
{
    if constexpr (ReadByHand<T>) ReadContent(from, to);
    else if constexpr (requires { from.Read(to); }) from.Read(to);
    else if constexpr (isRef<T>)
    {
        using Target = typename T::Target;
        static_assert(sizeof(Target) > 0, "include the header of the class this field refers to");
        if constexpr (std::is_base_of_v<Asset, Target>)
        {
            Asset* asset = from.ReadAsset();
            to = dynamic_cast<Target*>(asset);
            if (asset && !to) from.Fail("these settings are no " + std::string(TypeName<Target>()));
        }
        else from.ReadReference(to.Base(), [](SceneObject& object, RefBase& ref) {
            Ref<Target> found = Part<Target>(object);
            ref = found.Base();
            return bool(found);
        }, TypeName<Target>());
    }
    else if constexpr (isList<T>)
    {
        to.clear();
        to.resize(from.Count());
        for (size_t i = 0; i < to.size(); i++) ReadValue(from.At(i), to[i]);
    }
    else if constexpr (isMap<T>)
    {
        to.clear();
        from.Members([&](std::string_view name, Reader value) { ReadValue(value, to[std::string(name)]); });
    }
    else if constexpr (std::is_enum_v<T>)
    {
        std::string text = from.Text();
        std::vector<std::string_view> known;
        for (auto [name, value] : EnumNames<T>())
        {
            if (name == text) { to = value; return; }
            known.push_back(name);
        }
        from.FailUnknown(text, known);
    }
    else ReadRecord(from, to);
}

}
