#include "platform/services/ActivityViewController.h"

#include <algorithm>

#include "platform/base/Bundle.h"
#include "platform/base/Text.h"
#include "platform/base/Workspace.h"
#include "platform/services/Pasteboard.h"

namespace ui {

namespace {

using Items = std::vector<std::string>;

std::string joined(const Items& items, std::string_view separator) {
    std::string text;
    for (const auto& item : items) {
        if (!text.empty()) text += separator;
        text += item;
    }
    return text;
}

void copy(const Items& items) { Pasteboard::general().setText(joined(items, "\n")); }

void mail(const Items& items) {
    if (auto message = Url::parse("mailto:?body=" + percentEncoded(joined(items, "\r\n")))) {
        Workspace::shared().open(*message);
    }
}

std::vector<ActivityViewController::Activity>& offeredActivities() {
    static std::vector<ActivityViewController::Activity> activities{{ActivityType::copy, "SHARE_SHEET_COPY", copy},
                                                                    {ActivityType::mail, "SHARE_SHEET_MAIL", mail}};
    return activities;
}

// Sets the activity's type on each provider before calling its item().
void share(const std::vector<Ref<ActivityItemProvider>>& providers, const ActivityViewController::Activity& activity) {
    Items items;
    for (const auto& provider : providers) {
        provider->setActivityType(activity.type);
        items.push_back(provider->item());
    }
    std::erase(items, "");
    if (!items.empty()) activity.perform(items);
}

}  // namespace

ActivityViewController::ActivityViewController(std::vector<Ref<ActivityItemProvider>> providers)
    : AlertController({}, {}, AlertStyle::actionSheet), providers_(std::move(providers)) {}

void ActivityViewController::offer(Activity activity) {
    auto& activities = offeredActivities();
    std::erase_if(activities, [&](const Activity& former) { return former.type == activity.type; });
    activities.push_back(std::move(activity));
}

std::optional<std::string> ActivityViewController::titleForActivity(const std::optional<std::string>& type) {
    return {};
}

void ActivityViewController::loadView() {
    for (const auto& activity : offeredActivities()) {
        if (std::ranges::find(excludedActivityTypes_, activity.type) != excludedActivityTypes_.end()) continue;
        addAction(make<AlertAction>(titleForActivity(activity.type).value_or(Bundle::main().text(activity.title)),
                                    AlertActionStyle::standard,
                                    [providers = providers_, activity](AlertAction&) { share(providers, activity); }));
    }
    addAction(make<AlertAction>(Bundle::main().text("ACTION_CANCEL"), AlertActionStyle::cancel));
    AlertController::loadView();
}

}  // namespace ui
