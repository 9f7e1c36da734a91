#pragma once
#include "engine/base/Ref.h"
#include <array>
#include <cstring>
#include <memory>
#include <type_traits>
#include <utility>

namespace engine {

// Writes the exception that is being handled to the log, with the name of the object in whose code it was thrown.
void LogFailure(LifeMark who, std::string_view where);

// An object and one of its methods. Two handlers are equal when their operations are, and a tween ends an older one with an equal operation.
struct Operation
{
    void* object = nullptr;
    std::array<std::byte, 16> method{};
    LifeMark life;
    bool operator==(const Operation&) const = default;

    template<class T, class M> static Operation Of(T* who, M method)
    {
        static_assert(sizeof(M) <= 16);
        Operation made;
        if (!who) return made;
        made.object = who;
        std::memcpy(made.method.data(), &method, sizeof(M));
        made.life = AsMortal(who)->Life();
        return made;
    }
    template<class M> M Method() const { M m; std::memcpy(&m, method.data(), sizeof(M)); return m; }
};

template<class Result, class... Args> class BasicHandler
{
public:
    BasicHandler() = default;
    BasicHandler(std::nullptr_t) {}
    template<class T, class C> BasicHandler(T* who, Result (C::*operation)(Args...))
        : operation(Operation::Of(static_cast<C*>(who), operation)), call(CallMethod<C, Args...>) {}
    // A method without parameters fits any handler.
    template<class T, class C> requires(sizeof...(Args) > 0) BasicHandler(T* who, Result (C::*operation)())
        : operation(Operation::Of(static_cast<C*>(who), operation)), call(CallMethod<C>) {}
    BasicHandler(Result (*function)(Args...)) : call(function ? CallFunction : nullptr)
    {
        static_assert(sizeof(function) <= sizeof(operation.method));
        std::memcpy(operation.method.data(), &function, sizeof function);
    }
    // A closure. It isn't called any more when its owner has died. Two handlers with closures are only equal when one is a copy of the other.
    template<class T, class F> requires std::is_invocable_r_v<Result, F&, Args...>
    BasicHandler(T* owner, F closure) : closure(std::make_shared<F>(std::move(closure))), call(CallClosure<F>)
    {
        operation.object = this->closure.get();
        operation.life = AsMortal(owner)->Life();
    }

    // Whether a call would do anything: it has a function, and its object lives.
    explicit operator bool() const { return call && (call == CallFunction || operation.life.Lasts()); }
    // Does nothing when it has no function or its object has died. The result is then the default value of its type.
    Result operator()(Args... args) const
    {
        if (*this) return call(*this, args...);
        if constexpr (!std::is_void_v<Result>) return Result{};
    }
    bool operator==(const BasicHandler& other) const { return call == other.call && operation == other.operation; }
    LifeMark Owner() const { return operation.life; }
    bool IsFunction() const { return call == CallFunction; }

private:
    template<class C, class... Given> static Result CallMethod(const BasicHandler& me, Args... args)
    {
        C* who = static_cast<C*>(me.operation.object);
        if constexpr (sizeof...(Given) == sizeof...(Args)) return (who->*me.operation.template Method<Result (C::*)(Args...)>())(args...);
        else return (who->*me.operation.template Method<Result (C::*)()>())();
    }
    static Result CallFunction(const BasicHandler& me, Args... args) { return me.operation.template Method<Result (*)(Args...)>()(args...); }
    template<class F> static Result CallClosure(const BasicHandler& me, Args... args) { return (*static_cast<F*>(me.operation.object))(args...); }

    Operation operation;
    std::shared_ptr<void> closure;
    Result (*call)(const BasicHandler&, Args...) = nullptr;
};

// A callback: {this, &T::OnX}, {this, closure} or a static function. The default one is empty, and does nothing when it is called.
// Handler<int> takes an int and returns nothing, Handler<bool(int)> returns a bool.
template<class... Args> class Handler : public BasicHandler<void, Args...>
{
public:
    using BasicHandler<void, Args...>::BasicHandler;
};
template<class Result, class... Args> class Handler<Result(Args...)> : public BasicHandler<Result, Args...>
{
public:
    using BasicHandler<Result, Args...>::BasicHandler;
};

}
