#pragma once

#include "platform/base/Observable.h"
#include "platform/services/SoftwareLibrary.h"
#include "quellan/offers/SynchronizedAppStateDataSource.h"

namespace quellan {

class AppLibraryNotificationDelegate {
public:
    virtual ~AppLibraryNotificationDelegate() = default;

    virtual void appLibraryChangeNotificationRecieved() = 0;
};

// Notifies its delegate when an app was installed or removed, even by another program.
class AppLibraryNotificationForwarder : public ui::Object {
public:
    explicit AppLibraryNotificationForwarder(Weak<AppLibraryNotificationDelegate> delegate);

    Ref<AppLibraryNotificationDelegate> delegate() const { return delegate_.lock(); }

private:
    const Weak<AppLibraryNotificationDelegate> delegate_;
    const ui::Subscription registrations_, unregistrations_;
};

// Provides the states of apps that are installed on this device.
class LibraryAppStateDataSource : public SynchronizedAppStateDataSource, public virtual AppLibraryNotificationDelegate {
public:
    LibraryAppStateDataSource();

    void refreshData() override;
    void appLibraryChangeNotificationRecieved() override { refreshData(); }

private:
    void take(const ui::SoftwareLibrary::Items& items, const std::vector<std::string>& playableBundleIds);

    const Ref<AppLibraryNotificationForwarder> notificationForwarder_;
};

}  // namespace quellan
