#include "platform/base/Application.h"

#include "platform/base/NotificationCenter.h"

namespace ui {

namespace {

bool runningTests = false;

}  // namespace

void Application::enterForeground() { NotificationCenter::main().post(willEnterForeground); }
void Application::enterBackground() { NotificationCenter::main().post(didEnterBackground); }
void Application::reportLowMemory() { NotificationCenter::main().post(lowMemory); }

bool Application::isRunningTests() { return runningTests; }
void Application::setRunningTests(bool isRunningTests) { runningTests = isRunningTests; }

}  // namespace ui
