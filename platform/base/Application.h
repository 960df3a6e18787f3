#pragma once

#include "platform/base/Observable.h"

namespace ui {

// Posts events of the app as a whole to NotificationCenter::main(). Display and tests report these events here.
class Application {
public:
    static constexpr const char* willEnterForeground = "Application.willEnterForeground";
    static constexpr const char* didEnterBackground = "Application.didEnterBackground";
    static constexpr const char* lowMemory = "Application.lowMemory";

    // Posted to NotificationCenter::system() by SoftwareLibrary when an app was installed or removed.
    static constexpr const char* registered = "Application.registered";
    static constexpr const char* unregistered = "Application.unregistered";

    static void enterForeground();
    static void enterBackground();
    static void reportLowMemory();

    // Whether the app receives the keyboard's input. On a desktop another program may receive it.
    static const Observable<bool>& hasFocus();
    static void setHasFocus(bool hasFocus);

    static bool isRunningTests();
    static void setRunningTests(bool isRunningTests);  // call in UI tests before the app starts
};

}  // namespace ui
