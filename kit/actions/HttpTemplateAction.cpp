/*
 * Turns a request template and the user's input into an HttpAction that can be sent.
 * setParameter() first collects each text under the place where it belongs, then makeHttpAction()
 * merges the three groups into a copy of the request. The template itself stays unchanged, so it
 * can be used again with other input.
 */
#include "kit/actions/HttpTemplateAction.h"

#include "platform/base/Text.h"

namespace velmora {
namespace {

// Parameters must come before the fragment, so that is cut off first and appended at the end. For
// example, "/s?a=1#top" with b = 2 becomes "/s?a=1&b=2#top". Without a query, the first parameter
// gets the '?' and the following ones find it in the text and get '&'.
ui::Url withQuery(const ui::Url& url, const std::map<std::string, std::string>& query) {
    std::string text = url.text();
    std::string fragment;
    if (size_t start = text.find('#'); start != text.npos) {
        fragment = text.substr(start);
        text.resize(start);
    }
    for (const auto& [name, value] : query) {
        text += text.find('?') == text.npos ? '?' : '&';
        text += ui::percentEncoded(name) + '=' + ui::percentEncoded(value);
    }
    return ui::Url::parse(text + fragment).value_or(ui::Url());
}

// A line break would end the header and begin another one.
bool isValidInHeader(std::string_view text) { return text.find_first_of(std::string_view("\r\n\0", 3)) == text.npos; }

}  // namespace

// Keeps the text as it was entered, since encoding is left to makeHttpAction(). A second text for
// the same name and place replaces the first.
void HttpTemplateSubstitutions::setParameter(std::string text, const HttpTemplateParameter& parameter) {
    switch (parameter.place) {
        case HttpTemplateParameter::Place::urlQuery:
            urlQuery[parameter.name] = std::move(text);
            break;
        case HttpTemplateParameter::Place::header:
            headers[parameter.name] = std::move(text);
            break;
        case HttpTemplateParameter::Place::jsonBody:
            jsonBody[parameter.name] = std::move(text);
            break;
    }
}

std::variant<Ref<HttpAction>, Ref<ui::Error>> HttpTemplateAction::makeHttpAction(
    const HttpTemplateSubstitutions& substitutions) const {
    auto action = make<HttpAction>();
    action->title = title;
    action->successAction = successAction;
    action->failureAction = failureAction;
    action->request = request;
    action->request.url = withQuery(request.url, substitutions.urlQuery);

    for (const auto& [name, value] : substitutions.headers) {
        if (!isValidInHeader(name) || !isValidInHeader(value))
            return make<ui::Error>("A header must not contain line breaks");
        action->request.headers[name] = value;
    }

    // Without parameters the body is sent as it is and need not be JSON. With parameters, an empty
    // body counts as an empty object, and a parameter replaces a member of the same name.
    if (!substitutions.jsonBody.empty()) {
        auto body = ui::Value::parse(request.body.empty() ? "{}" : request.body);
        if (!body || body->kind() != ui::Value::Kind::map)
            return make<ui::Error>("The body must be a JSON object to take parameters");
        ui::Value::Map values = body->map();
        for (const auto& [name, value] : substitutions.jsonBody) values[name] = value;
        action->request.body = ui::Value(std::move(values)).json();
    }
    return action;
}

}  // namespace velmora
