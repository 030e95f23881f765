const { readFileSync } = require('node:fs');
const { CodeGenerator, withPodfile } = require('expo/config-plugins');

const IS_LIVE = 'itemProvider.canLoadObject(ofClass: PHLivePhoto.self)';
const MAY_BE_LIVE = 'options.mediaTypes.contains(.livePhotos)';

const MODULE = 'RCT_EXPORT_MODULE(RNCWebViewModule)\n';
const ON_MAIN = '- (dispatch_queue_t)methodQueue { return dispatch_get_main_queue(); }\n';

const NEXT_OPTION = ' \\\n    ';

const FORWARDER = '  let forwarder = SceneEventForwarder()\n';
const CONTROL_STYLE = `  @available(iOS 26.0, *)
  open func preferredWindowingControlStyle(for windowScene: UIWindowScene) -> UIWindowScene.WindowingControlStyle {
    .minimal
  }
`;

const REQUIRED = 'kSCNetworkReachabilityFlagsConnectionRequired';
const AUTOMATIC = ['OnTraffic', 'OnDemand'].map((way) => `kSCNetworkReachabilityFlagsConnection${way}`);

const END = '\n  }\n\n  // MARK: - NotificationDelegate';

/** For one kind of dialog, which is shown right after `line`. */
const dialogFix = (line, answer) => [
  'react-native-webview/apple/RNCWebViewImpl.m',
  `${line}\n  [[self topViewController] presentViewController:alert animated:YES completion:NULL];`,
  `${line}
  UIViewController *top = [self topViewController];
  [top presentViewController:alert animated:YES completion:nil];
  if (top.presentedViewController != alert) completionHandler(${answer});`,
];

/** Each with a file in `node_modules`, a text in it and the replacement, which must not contain the text. */
const fixes = [
  // On iOS 27.1, checking whether a chosen photo is a Live Photo crashes the app. It never asks for those, so the check
  // does not run if it comes second. Version 58 has no such crash.
  ['expo-image-picker/ios/MediaHandler.swift', `${IS_LIVE} && ${MAY_BE_LIVE}`, `${MAY_BE_LIVE} && ${IS_LIVE}`],
  // Two threads use the list of pages that wait for permission to load, which crashes the app when a bank redirects.
  // Version 13.16.2 has a fix, but also installs a second TypeScript.
  ['react-native-webview/apple/RNCWebViewModule.mm', `${MODULE}\n`, `${MODULE}${ON_MAIN}\n`],
  // iOS shows no dialog of a web page while the picker for photos is closing or the app is in the background. The page
  // must get an answer all the same, because iOS ends the app if it never does. No version has a fix yet.
  dialogFix('    completionHandler();\n  }]];', ''),
  dialogFix('    completionHandler(NO);\n  }]];', 'NO'),
  dialogFix('  alert.preferredAction = okAction;', 'nil'),
  // Xcode 27 reports the warnings of a quiet build as an error, so a release could not be archived. Version 59 has no
  // such warnings.
  [
    'expo-modules-jsi/apple/scripts/build-xcframework.sh',
    `"${NEXT_OPTION}-quiet${NEXT_OPTION}-disable`,
    `"${NEXT_OPTION}-disable`,
  ],
  // Two threads use the list of messages that arrive while the app is open, which can crash it when two arrive at once.
  // Version 58 uses one thread.
  [
    'expo-notifications/ios/ExpoNotifications/Notifications/Handler/HandlerModule.swift',
    `    }${END}`,
    `    }\n    .runOnQueue(.main)${END}`,
  ],
  // The dialogs of web pages have no title on iPhones, so any page, even one in a product's description, could ask for a
  // password as if it were the app. Browsers and Android name the site. An iframe has none if it is sandboxed or a "data:"
  // URL. Its title is then "JavaScript", as on Android: the web view's own URL may already be that of the next page.
  [
    'react-native-webview/apple/RNCWebViewImpl.m',
    'alertControllerWithTitle:@""',
    'alertControllerWithTitle:(frame.securityOrigin.host.length ? frame.securityOrigin.host : @"JavaScript")',
  ],
  // A logout has to delete all that web pages have stored, not only their cookies: a chat may keep its conversation there.
  [
    '@preeternal/react-native-cookie-manager/ios/CookieStoreAccess.swift',
    'ofTypes: [WKWebsiteDataTypeCookies]',
    'ofTypes: WKWebsiteDataStore.allWebsiteDataTypes()',
  ],
  // Some VPNs only connect when an app sends a request. Until then, the package reports no connection, so the shopper
  // would see the offline page.
  [
    '@react-native-community/netinfo/ios/RNCConnectionState.m',
    `(flags & ${REQUIRED}) != 0`,
    `(flags & (${[REQUIRED, ...AUTOMATIC].join(' | ')})) == ${REQUIRED}`,
  ],
  // If an iPad shows the app in a window, the window's own buttons would cover "Back" in the top left corner. In this
  // style, they are above the safe area.
  ['expo/ios/AppDelegates/ExpoAppSceneDelegate.swift', `${FORWARDER}\n`, `${FORWARDER}${CONTROL_STYLE}\n`],
  // Whenever a keyboard opens, all web views, even closed ones, would give the status bar the colour that it had when they
  // were created. Their `autoManageStatusBarEnabled` would prevent that, too, but the bar might then stay hidden after a
  // full-screen video. No version has a fix yet.
  [
    'react-native-webview/apple/RNCWebViewImpl.m',
    '[RCTSharedApplication() setStatusBarStyle:self->_savedStatusBarStyle animated:YES];',
    '// Only the app sets the colour.',
  ],
  // When another tab of the home page is selected, iPhones use the hidden page's views again elsewhere. The gesture that
  // turns its banners would stay on one of them, so nothing there could be swiped. Version 3.5.1 has a fix.
  [
    'react-native-gesture-handler/apple/RNGestureHandlerManager.mm',
    'if (handler.viewTag == nil) {\n      continue;\n    }',
    `if (handler.viewTag == nil) continue;
    if (![_viewRegistry viewForReactTag:handler.viewTag]) {
      [handler.recognizer.view removeGestureRecognizer:handler.recognizer];
    }`,
  ],
];

/**
 * Fixes faults in packages, if no release with the fix fits the installed Expo. This happens each time pods are
 * installed.
 */
module.exports = (config) =>
  withPodfile(config, (ios) => {
    for (const [file, text, replacement] of fixes) {
      const source = readFileSync(require.resolve(`../node_modules/${file}`), 'utf8');
      if (!source.includes(text) && !source.includes(replacement))
        throw new Error(`${file} has changed. Check whether it still needs its fix in native/withPodFixes.js`);
    }
    ios.modResults.contents = CodeGenerator.mergeContents({
      src: ios.modResults.contents,
      comment: '#',
      tag: 'fix packages',
      anchor: /^ *post_install do/,
      offset: 1,
      newSrc: `    ${JSON.stringify(fixes)}.each do |file, text, replacement|
      path = File.join(__dir__, '../node_modules', file)
      File.binwrite(path, File.binread(path).gsub(text, replacement))
    end`,
    }).contents;
    return ios;
  });
