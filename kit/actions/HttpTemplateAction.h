#pragma once

#include <map>
#include <variant>

#include "kit/actions/HttpAction.h"

namespace velmora {

// A value that the user enters before the request is sent.
struct HttpTemplateParameter {
    enum class Place { urlQuery, header, jsonBody };
    enum class InputKind { text, email, phone, decimal };

    std::string name;
    Place place = Place::urlQuery;
    std::optional<std::string> placeholder;
    InputKind inputKind = InputKind::text;
    bool isRequired = false;
    std::optional<int> lengthLimit;  // the text must be shorter than this, in UTF-16 units
};

struct HttpTemplateSubstitutions {
    void setParameter(std::string text, const HttpTemplateParameter& parameter);

    std::map<std::string, std::string> urlQuery, headers;
    ui::Value::Map jsonBody;
};

// A request to the store with parameters that the user enters.
struct HttpTemplateAction : Action {
    // Returns the request with the substitutions, encoded for the URL, a header or the body. Returns an error if a
    // header contains a line break, or if a body with parameters is not a JSON object.
    std::variant<Ref<HttpAction>, Ref<ui::Error>> makeHttpAction(const HttpTemplateSubstitutions& substitutions) const;

    HttpRequest request;
    std::optional<std::string> message;
    std::vector<HttpTemplateParameter> parameters;
    Ref<Action> successAction, failureAction;
};

}  // namespace velmora
