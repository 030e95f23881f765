const { readFileSync } = require('node:fs');
const { CodeGenerator, withProjectBuildGradle } = require('expo/config-plugins');

const WEB_VIEW = 'react-native-webview/android/src/main/java/com/reactnativecommunity/webview';
const COOKIES = '@preeternal/react-native-cookie-manager/android/src/main/java/com/preeternal/reactnativecookiemanager';
const UPDATES = 'expo-updates/android/src/main/java/expo/modules/updates';
const STORAGE =
  '@react-native-async-storage/async-storage/android/src/main/java/com/reactnativecommunity/asyncstorage/ReactDatabaseSupplier.java';

/** Each with a file in `node_modules`, a text in it and the replacement, which must not contain the text. */
const fixes = [
  // Once a shopper has allowed the app to read barcodes, Android's web view gives the camera to any page without asking.
  // Links can open pages of any site in the app, so no page gets it. iPhones ask the shopper for each site.
  [
    `${WEB_VIEW}/RNCWebChromeClient.java`,
    'if (requestedResource.equals(PermissionRequest.RESOURCE_VIDEO_CAPTURE))',
    'if (false)',
  ],
  // Before the shopper has allowed the app to use the camera, a web page's button for taking a photo does nothing. Now it
  // offers to choose one. iPhones ask for the permission.
  [
    `${WEB_VIEW}/RNCWebViewModuleImpl.java`,
    'if (isCaptureEnabled) {',
    'if (isCaptureEnabled && photoIntent != null) {',
  ],
  // A logout has to delete all that web pages have stored, not only their cookies: a chat may keep its conversation there.
  [
    `${COOKIES}/CookieManagerModule.kt`,
    'cookieManager.removeAllCookies {',
    'cookieManager.also { android.webkit.WebStorage.getInstance().deleteAllData() }.removeAllCookies {',
  ],
  // After a fatal error, React Native has nothing left to show. Expo ignores such errors if there are no updates, or more
  // than ten seconds after the start: the app would stay open and white. It closes instead, so that it can start again.
  [
    `${UPDATES}/DisabledUpdatesController.kt`,
    'onReactInstanceException(exception: java.lang.Exception) {}',
    'onReactInstanceException(exception: java.lang.Exception) { throw exception }',
  ],
  [
    `${UPDATES}/errorrecovery/ErrorRecovery.kt`,
    'if (shouldHandleReactInstanceException) {',
    'if (!shouldHandleReactInstanceException) throw exception else {',
  ],
  // If the saved data can't be opened at the first attempt, for example because it is locked or the phone is full, the
  // package deletes it, and the member is logged out. Only damaged data has to be deleted. After the second failure, the
  // package would close the app, which can do without the data.
  [
    STORAGE,
    'if (tries > 0) {',
    'if (tries > 0 && android.util.Log.getStackTraceString(lastSQLiteException).contains("Corrupt")) {',
  ],
  [STORAGE, 'throw lastSQLiteException;', 'return false;'],
];

/** Changes packages each time the Android app is built, where they offer no option for it. */
module.exports = (config) =>
  withProjectBuildGradle(config, (android) => {
    for (const [file, text, replacement] of fixes) {
      const source = readFileSync(require.resolve(`../node_modules/${file}`), 'utf8');
      if (!source.includes(text) && !source.includes(replacement))
        throw new Error(`${file} has changed. Check whether native/withGradleFixes.js still works`);
    }
    android.modResults.contents = CodeGenerator.mergeContents({
      src: android.modResults.contents,
      comment: '//',
      tag: 'fix packages',
      anchor: /^allprojects/,
      offset: 0,
      newSrc: fixes
        .map(
          ([file, text, replacement]) =>
            `file('../node_modules/${file}').with { write(getText('UTF-8').replace('${text}', '${replacement}'), 'UTF-8') }`,
        )
        .join('\n'),
    }).contents;
    return android;
  });
