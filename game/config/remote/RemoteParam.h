#pragma once
#include "game/config/remote/RemoteConfigHelper.h"

namespace config {

// The value of a parameter with a model. It is also stored on the device, where the next start finds it.
template<class Model> class BaseData : public Mortal
{
public:
    explicit BaseData(std::string cachedFile) : cachedUid{std::move(cachedFile)} {}

    // Takes the default, and then the stored model if there is one.
    virtual void Initialize(KeyTypes keyType, const std::string& value)
    {
        _keyType = keyType;
        _actual = _default = value;
        InitializeDefault();
        if (std::optional<std::string> text = SyncFileProvider().Load(cachedUid))
            if (auto cached = RemoteConfigHelper::TryConvert<Model>(*text))
            {
                Apply(*text, *cached);
                isSaved = true;
            }
    }
    // The present model. It also shows what is taken over later, but not a return to the default, which makes a new one.
    std::shared_ptr<const Model> Get() const { return Current; }
    // The text of the present model.
    const std::string& Value() const { return _actual; }

    // Takes over a new model. The model may refuse it; the text counts as taken all the same, so that it isn't tried again.
    virtual void Apply(const std::string& value, const Model& data)
    {
        TakeOver(data);
        _actual = value;
        isSaved = false;
    }
    virtual void Process(ConfigHandler onComplete)
    {
        if (_actual == _default || _actual.empty())
            return onComplete({ConfigStatus::Success, "Use defaults"});
        if (!isSaved)
            isSaved = SyncFileProvider().Save(cachedUid, RemoteConfigHelper::ToBytes(*Current));
        onComplete({ConfigStatus::Success, "Save success"});
    }
    virtual void Clear(ConfigHandler onComplete)
    {
        InitializeDefault();
        _actual = _default;
        SyncFileProvider().Delete(cachedUid);
        onComplete({ConfigStatus::Success, "Clear success."});
    }

protected:
    virtual void InitializeDefault()
    {
        Current = RemoteConfigHelper::TryConvert<Model>(_keyType == KeyTypes::Url ? RemoteConfigHelper::DefaultText(_default) : _default);
        if (Current)
            return;
        LogError("the default \"" + _default + "\" is not what " + cachedUid.FullUrl + " holds");
        Current = std::make_shared<Model>();
    }
    void TakeOver(const Model& data)
    {
        if constexpr (requires { Current->Apply(data); })
            Current->Apply(data);
        else
            *Current = data;
    }

    std::string _default, _actual;
    KeyTypes _keyType{};
    std::shared_ptr<Model> Current;
    Uid cachedUid;

private:
    bool isSaved = false; // whether the file holds the present model
};

// A parameter with a model. Models with == don't take over an equal one.
template<class Model, class Data = BaseData<Model>> class RemoteParam : public BaseParam
{
public:
    RemoteParam(std::string key, KeyTypes type, std::string value, std::string cachedFile)
        : BaseParam(std::move(key), type, std::move(value)), _data(std::move(cachedFile)) { _data.Initialize(keyType, _default); }

    std::shared_ptr<const Model> Get() const { return _data.Get(); }

    void Set(const std::string& source, ConfigHandler onComplete) override
    {
        latest++;
        if (keyType == KeyTypes::Json)
        {
            auto value = RemoteConfigHelper::TryConvert<Model>(source);
            if (value)
                Take(*value, source);
            return onComplete(Converted(source, value != nullptr));
        }
        RemoteConfigHelper::TryLoad<Model>({source}, {this, [this, source, onComplete, mine = latest](const std::shared_ptr<Model>& value, const std::string&, const ConfigResult& result) {
            if (value && mine == latest) // a newer text may have come meanwhile
                Take(*value, source);
            onComplete(result);
        }});
    }
    void Apply(ConfigHandler onComplete) override { _data.Process(onComplete); }
    void Clear(ConfigHandler onComplete) override
    {
        latest++;
        _actual = _default; // so that the same text counts as new when it comes again
        _data.Clear(onComplete);
    }

private:
    void Take(const Model& value, const std::string& source)
    {
        if constexpr (std::equality_comparable<Model>)
            if (*_data.Get() == value)
                return;
        _data.Apply(source, value);
        _actual = source;
    }
    Data _data;
    int latest = 0;
};

template<class T> concept PlainValue = std::is_same_v<T, bool> || std::is_same_v<T, int> || std::is_same_v<T, std::string>;
bool TryConvertValue(const std::string& text, bool& to);
bool TryConvertValue(const std::string& text, int& to);
bool TryConvertValue(const std::string& text, std::string& to);

// A parameter that is a plain value.
template<PlainValue Value> class RemoteParam<Value, BaseData<Value>> : public BaseParam
{
public:
    RemoteParam(std::string key, std::string value) : BaseParam(std::move(key), KeyTypes::Value, std::move(value)) { TryConvertValue(_default, _data); }

    const Value& Get() const { return _data; }

    void Set(const std::string& source, ConfigHandler onComplete) override
    {
        Value value{};
        bool isFine = TryConvertValue(source, value);
        if (isFine && value != _data)
        {
            _data = value;
            _actual = source;
        }
        onComplete(Converted(source, isFine));
    }
    void Apply(ConfigHandler onComplete) override { onComplete({ConfigStatus::Success, "Apply successful\n\tdata = " + ToText(_data)}); }
    void Clear(ConfigHandler onComplete) override
    {
        TryConvertValue(_default, _data);
        _actual = _default;
        onComplete({ConfigStatus::Success, "Clear successful\n\tdata = " + _default});
    }

private:
    Value _data{};
};

}
