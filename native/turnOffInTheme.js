const { AndroidConfig, withAndroidStyles } = require('expo/config-plugins');

/** A plugin that turns off an option of Android's theme, which exists from the version `targetApi` on. */
module.exports = (name, targetApi) => (config) =>
  withAndroidStyles(config, (android) => {
    const parent = AndroidConfig.Styles.getAppThemeGroup();
    const option = { add: true, parent, name, value: 'false', targetApi };
    android.modResults = AndroidConfig.Styles.assignStylesValue(android.modResults, option);
    return android;
  });
