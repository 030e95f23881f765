const { AndroidConfig, withAndroidStyles } = require('expo/config-plugins');

/**
 * Some phones, such as Xiaomi's, invert the colours of light apps in their dark mode. Texts on photos could then not be
 * read, and many tills can't scan a white code on black.
 */
module.exports = (config) =>
  withAndroidStyles(config, (android) => {
    android.modResults = AndroidConfig.Styles.assignStylesValue(android.modResults, {
      add: true,
      parent: AndroidConfig.Styles.getAppThemeGroup(),
      name: 'android:forceDarkAllowed',
      value: 'false',
      targetApi: '29',
    });
    return android;
  });
