const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** Lets releases for Android speak over plain http, which only debug builds may. iOS lets any app do so with computers nearby. */
module.exports = (config) =>
  withAndroidManifest(config, (android) => {
    const { $: application } = AndroidConfig.Manifest.getMainApplicationOrThrow(android.modResults);
    application['android:usesCleartextTraffic'] = 'true';
    return android;
  });
