// A scene starts the app's script. When iOS launches the app for a task in the background there may be none, and the
// task would wait for the person to open the app.
const { withAppDelegate } = require('expo/config-plugins');

const END_OF_LAUNCH = `    return super.application(application, didFinishLaunchingWithOptions: launchOptions)
  }
`;

// By its selector, because Swift knows the method under a name that changes with its compiler's rules. The last argument is
// nil in a build for the store, which has no menu for developers.
const START_WITHOUT_SCENE = `    DispatchQueue.main.asyncAfter(deadline: .now() + 3) {
      guard application.connectedScenes.isEmpty else { return }
      typealias Start = @convention(c) (AnyObject, Selector, AnyObject?, AnyObject, AnyObject?) -> Void
      let name = "initializeReactHostWithLaunchOptions:bundleConfiguration:devMenuConfiguration:"
      let selector = NSSelectorFromString(name)
      let views: NSObject = factory.rootViewFactory
      let start = unsafeBitCast(views.method(for: selector), to: Start.self)
      start(views, selector, nil, factory.bundleConfiguration, RCTDevMenuConfiguration.default())
    }

`;

// React Native looks for light or dark in the window that it starts with, and then waits for a window in front to change. So
// after a start without one it would keep to what it took the night for, however the phone looks when the person opens the app.
const TELL_LIGHT_OR_DARK = `
  public override func applicationDidBecomeActive(_ application: UIApplication) {
    super.applicationDidBecomeActive(application)
    guard let traits = window?.traitCollection else { return }
    let change = Notification.Name("RCTUserInterfaceStyleDidChangeNotification")
    NotificationCenter.default.post(name: change, object: nil, userInfo: ["traitCollection": traits])
  }
`;

module.exports = function withBackgroundLaunch(config) {
  return withAppDelegate(config, (ios) => {
    const { contents } = ios.modResults;
    if (!contents.includes(END_OF_LAUNCH)) throw new Error('The end of the launch is not where it was in AppDelegate');
    ios.modResults.contents = contents.replace(END_OF_LAUNCH, START_WITHOUT_SCENE + END_OF_LAUNCH + TELL_LIGHT_OR_DARK);
    return ios;
  });
};
