#pragma once

#include "platform/controllers/AlertController.h"

namespace ui {

// Identifiers of activities. Only mail and copy are built in: a host adds others with ActivityViewController::offer().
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

// An item to share, which can differ between activities.
class ActivityItemProvider : public Object {
public:
    const std::optional<std::string>& activityType() const { return activityType_; }  // nullopt until the user chooses
    void setActivityType(std::optional<std::string> type) { activityType_ = std::move(type); }

    virtual std::string item() = 0;  // text or URL; empty if there is nothing to share by this activity

private:
    std::optional<std::string> activityType_;
};

// The share sheet: a list of activities, of which the user chooses one.
class ActivityViewController : public AlertController {
public:
    struct Activity {
        std::string type, title;  // title: the text itself, or its key in texts.json
        std::function<void(const std::vector<std::string>& items)> perform;
    };

    explicit ActivityViewController(std::vector<Ref<ActivityItemProvider>> providers);

    const std::vector<Ref<ActivityItemProvider>>& providers() const { return providers_; }
    const std::vector<std::string>& excludedActivityTypes() const { return excludedActivityTypes_; }
    void setExcludedActivityTypes(std::vector<std::string> types) { excludedActivityTypes_ = std::move(types); }

    // Returns nullopt for the activity's default title.
    virtual std::optional<std::string> titleForActivity(const std::optional<std::string>& type);

    static void offer(Activity activity);  // adds an activity of the host, or replaces the activity of the same type

    void loadView() override;

private:
    std::vector<Ref<ActivityItemProvider>> providers_;
    std::vector<std::string> excludedActivityTypes_;
};

}  // namespace ui
