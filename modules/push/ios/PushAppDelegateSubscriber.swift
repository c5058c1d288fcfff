import Expo
import ExpoModulesCore
import UserNotifications

/// The server puts what the notification is about beside its text; the service's bridge hands on only what lies above.
private func withPayload(_ info: [AnyHashable: Any]) -> [AnyHashable: Any] {
  let aps = info["aps"] as? [AnyHashable: Any]
  return info.merging(["payload": aps?["payload"]].compactMapValues { $0 }) { $1 }
}

public class PushAppDelegateSubscriber: ExpoAppDelegateSubscriber {
  public func application(
    _ application: UIApplication,
    didRegisterForRemoteNotificationsWithDeviceToken deviceToken: Data
  ) {
    // The push service comes without Swift headers, so it is called by name.
    let service = NSClassFromString("JPUSHService") as? NSObject.Type
    _ = service?.perform(NSSelectorFromString("registerDeviceToken:"), with: deviceToken)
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
