#pragma once
#include "engine/base/Handler.h"
#include <vector>

namespace engine {

// The models of the rows of a long list. Each is made by the source when it is first needed, and kept until the next Reset.
template<class Model> class LazyList
{
public:
    using Source = Handler<std::shared_ptr<Model>(int)>;
    explicit LazyList(Source source = {}) : source(std::move(source)) {}

    int Count() const { return int(models.size()); }
    void Reset(int count)
    {
        models.clear();
        models.resize(size_t(std::max(0, count)));
    }
    const std::shared_ptr<Model>& operator[](int index)
    {
        std::shared_ptr<Model>& model = models.at(size_t(index));
        if (!model) model = source(index);
        return model;
    }

private:
    Source source;
    std::vector<std::shared_ptr<Model>> models;
};

}
