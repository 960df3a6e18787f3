/*
 * Turns reports about the whole app into notifications on NotificationCenter::main(), and holds
 * two process-wide flags: the observable keyboard focus and whether tests run.
 */
#include "platform/base/Application.h"

#include "platform/base/NotificationCenter.h"

namespace ui {

namespace {

bool runningTests = false;

Observable<bool>& focus() {
    // True until setHasFocus() says otherwise. Never deleted, so it can still be used while static
    // objects are destroyed.
    static auto& hasFocus = *new Observable<bool>(true);
    return hasFocus;
}

}  // namespace

void Application::enterForeground() { NotificationCenter::main().post(willEnterForeground); }
void Application::enterBackground() { NotificationCenter::main().post(didEnterBackground); }
void Application::reportLowMemory() { NotificationCenter::main().post(lowMemory); }

const Observable<bool>& Application::hasFocus() { return focus(); }
void Application::setHasFocus(bool hasFocus) { focus().set(hasFocus); }

bool Application::isRunningTests() { return runningTests; }
void Application::setRunningTests(bool isRunningTests) { runningTests = isRunningTests; }

}  // namespace ui
