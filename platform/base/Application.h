#pragma once

#include "platform/base/Observable.h"

namespace ui {

// What happens to the running app as a whole. Window, host and tests report it; it is posted to the notification
// centre.
class Application {
public:
    static constexpr const char* willEnterForeground = "Application.willEnterForeground";
    static constexpr const char* didEnterBackground = "Application.didEnterBackground";
    static constexpr const char* lowMemory = "Application.lowMemory";

    // An app came or went: posted to the system's centre by the software library.
    static constexpr const char* registered = "Application.registered";
    static constexpr const char* unregistered = "Application.unregistered";

    static void enterForeground();
    static void enterBackground();
    static void reportLowMemory();

    // Whether the keyboard is the app's. On a desktop another program may have it.
    static const Observable<bool>& hasFocus();
    static void setHasFocus(bool hasFocus);

    static bool isRunningTests();
    static void setRunningTests(bool isRunningTests);  // by the host
};

}  // namespace ui
