import Expo
import ExpoModulesCore
import UserNotifications

/// The push service comes without Swift headers, so its classes are called by name.
private func service(_ name: String) -> NSObject.Type? {
  NSClassFromString(name) as? NSObject.Type
}

/// The server puts what the notification is about beside its text; the service's bridge hands on only what lies above.
private func withPayload(_ info: [AnyHashable: Any]) -> [AnyHashable: Any] {
  let aps = info["aps"] as? [AnyHashable: Any]
  return info.merging(["payload": aps?["payload"]].compactMapValues { $0 }) { $1 }
}

public class PushAppDelegateSubscriber: ExpoAppDelegateSubscriber {
  public func application(
    _ application: UIApplication,
    didFinishLaunchingWithOptions launchOptions: [UIApplication.LaunchOptionsKey: Any]? = nil
  ) -> Bool {
    // A notification that started the app waits here until the script has subscribed.
    if let info = launchOptions?[.remoteNotification] as? [AnyHashable: Any],
      let queue = service("RCTJPushEventQueue")?.perform(NSSelectorFromString("sharedInstance"))?.takeUnretainedValue() {
      (queue.value(forKey: "_notificationQueue") as? NSMutableArray)?.add(withPayload(info))
    }
    return true
  }

  public func application(
    _ application: UIApplication,
    didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data
  ) {
    _ = service("JPUSHService")?.perform(NSSelectorFromString("registerDeviceToken:"), with: deviceToken)
  }
}

/// The service calls these on the app's delegate.
extension ExpoAppDelegate {
  @objc func networkDidReceiveMessage(_ notification: Notification) {}

  @objc(jpushNotificationCenter:willPresentNotification:withCompletionHandler:)
  func pushArrived(
    _ center: UNUserNotificationCenter,
    notification: UNNotification,
    completionHandler: @escaping (Int) -> Void
  ) {
    let shown: UNNotificationPresentationOptions = [.banner, .list, .sound, .badge]
    completionHandler(Int(shown.rawValue))
  }

  @objc(jpushNotificationCenter:didReceiveNotificationResponse:withCompletionHandler:)
  func pushTapped(
    _ center: UNUserNotificationCenter,
    response: UNNotificationResponse,
    completionHandler: @escaping () -> Void
  ) {
    NotificationCenter.default.post(
      name: Notification.Name("J_APNS_NOTIFICATION_OPENED_EVENT"),
      object: withPayload(response.notification.request.content.userInfo)
    )
    completionHandler()
  }
}
