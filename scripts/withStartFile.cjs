const { readFileSync, writeFileSync } = require('node:fs');
const { withDangerousMod, IOSConfig } = require('expo/config-plugins');

/** Methods for links that open the app: AppsFlyer's plugin adds to them, so that such links count. */
const LINK_METHODS = `
  public override func application(
    _ app: UIApplication,
    open url: URL,
    options: [UIApplication.OpenURLOptionsKey: Any] = [:]
  ) -> Bool {
    return super.application(app, open: url, options: options)
  }

  public override func application(
    _ application: UIApplication,
    continue userActivity: NSUserActivity,
    restorationHandler: @escaping ([UIUserActivityRestoring]?) -> Void
  ) -> Bool {
    return super.application(application, continue: userActivity, restorationHandler: restorationHandler)
  }
`;

const LAUNCH = '    let delegate = ReactNativeDelegate()\n';
const LAST_LINE = '    return super.application(application, didFinishLaunchingWithOptions: launchOptions)\n  }\n';

function insert(text, anchor, replacement) {
  if (!text.includes(anchor)) throw new Error(`AppDelegate.swift no longer has this line:\n${anchor}`);
  return text.replace(anchor, () => replacement);
}

/**
 * Puts back the lines that the plugins of Firebase and AppsFlyer look for in the iPhone project's start file: without
 * them the plugins leave their kits out with no more than a warning. Stands last in `app.json`, and so runs before
 * them.
 */
module.exports = (config) =>
  withDangerousMod(config, [
    'ios',
    (result) => {
      const { path } = IOSConfig.Paths.getAppDelegate(result.modRequest.projectRoot);
      let text = readFileSync(path, 'utf8');
      if (!text.includes('open url: URL')) text = insert(text, LAST_LINE, LAST_LINE + LINK_METHODS);
      if (result.ios.googleServicesFile && !text.includes('FirebaseApp.configure()')) {
        text = insert(text, LAUNCH, `    FirebaseApp.configure()\n${LAUNCH}`);
      }
      writeFileSync(path, text);
      return result;
    },
  ]);
