#pragma once

#include "platform/controllers/AlertController.h"

namespace ui {

// Ways to share something, by name.
struct ActivityType {
    static constexpr const char* nearbySharing = "nearbySharing";
    static constexpr const char* mail = "mail";
    static constexpr const char* copy = "copy";
    static constexpr const char* addToReadingList = "addToReadingList";
    static constexpr const char* assignToContact = "assignToContact";
    static constexpr const char* postToPhotoSharing = "postToPhotoSharing";
    static constexpr const char* print = "print";
    static constexpr const char* saveToCameraRoll = "saveToCameraRoll";
};

// Something to share. It may take another form for each activity.
class ActivityItemProvider : public Object {
public:
    const std::optional<std::string>& activityType() const { return activityType_; }  // set once the user has chosen
    void setActivityType(std::optional<std::string> type) { activityType_ = std::move(type); }

    virtual std::string item() = 0;  // an address as its text; empty: nothing for this activity

private:
    std::optional<std::string> activityType_;
};

// The share sheet: a list of activities, of which the user chooses one.
class ActivityViewController : public AlertController {
public:
    struct Activity {
        std::string type, title;  // as it is, or the name of a text
        std::function<void(const std::vector<std::string>& items)> perform;
    };

    explicit ActivityViewController(std::vector<Ref<ActivityItemProvider>> providers);

    const std::vector<Ref<ActivityItemProvider>>& providers() const { return providers_; }
    const std::vector<std::string>& excludedActivityTypes() const { return excludedActivityTypes_; }
    void setExcludedActivityTypes(std::vector<std::string> types) { excludedActivityTypes_ = std::move(types); }

    virtual std::optional<std::string> titleForActivity(const std::optional<std::string>& type);  // none: its own

    static void offer(Activity activity);  // by the host, besides mail and copy

    void loadView() override;

private:
    std::vector<Ref<ActivityItemProvider>> providers_;
    std::vector<std::string> excludedActivityTypes_;
};

}  // namespace ui
