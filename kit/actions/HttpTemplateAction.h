#pragma once

#include <map>
#include <variant>

#include "kit/actions/HttpAction.h"

namespace velmora {

// A value that the user gives before a request can be sent.
struct HttpTemplateParameter {
    enum class Place { urlQuery, header, jsonBody };
    enum class InputKind { text, email, phone, decimal };

    std::string name;
    Place place = Place::urlQuery;
    std::optional<std::string> placeholder;
    InputKind inputKind = InputKind::text;
    bool isRequired = false;
    std::optional<int> lengthLimit;  // the first length in UTF-16 units that is too long
};

struct HttpTemplateSubstitutions {
    void setParameter(std::string text, const HttpTemplateParameter& parameter);

    std::map<std::string, std::string> urlQuery, headers;
    ui::Value::Map jsonBody;
};

// A request that still lacks what the user types.
struct HttpTemplateAction : Action {
    // The request with the texts in it, each encoded for its place; an error where one cannot stand there.
    std::variant<Ref<HttpAction>, Ref<ui::Error>> makeHttpAction(const HttpTemplateSubstitutions& substitutions) const;

    HttpRequest request;
    std::optional<std::string> message;
    std::vector<HttpTemplateParameter> parameters;
    Ref<Action> successAction, failureAction;
};

}  // namespace velmora
