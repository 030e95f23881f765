const { readFileSync } = require('node:fs');
const { CodeGenerator, withProjectBuildGradle } = require('expo/config-plugins');

const FILE = 'react-native-webview/android/src/main/java/com/reactnativecommunity/webview/RNCWebChromeClient.java';
const USES_CAMERA = 'androidPermission = Manifest.permission.CAMERA;';
const SKIPS = 'continue;';

/**
 * Once a shopper has allowed the app to read barcodes, Android's web view gives the camera to any page without asking.
 * Links can open pages of any site in the app, so no page gets it. iPhones ask the shopper for each site.
 */
module.exports = (config) =>
  withProjectBuildGradle(config, (android) => {
    const source = readFileSync(require.resolve(`../node_modules/${FILE}`), 'utf8');
    if (!source.includes(USES_CAMERA) && !source.includes(SKIPS))
      throw new Error(`${FILE} has changed. Check whether native/withoutCameraForPages.js still works`);
    android.modResults.contents = CodeGenerator.mergeContents({
      src: android.modResults.contents,
      comment: '//',
      tag: 'give no page the camera',
      anchor: /^allprojects/,
      offset: 0,
      newSrc: `file('../node_modules/${FILE}').with { write(getText('UTF-8').replace('${USES_CAMERA}', '${SKIPS}'), 'UTF-8') }`,
    }).contents;
    return android;
  });
