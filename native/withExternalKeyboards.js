const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * Android replaces the activity when a Bluetooth keyboard connects or goes to sleep, unless the activity also handles
 * `navigation`, which changes with the keyboard's arrow keys. Forms would lose what was typed, and the bank's page would
 * start again.
 */
module.exports = (config) =>
  withAndroidManifest(config, (android) => {
    const { $: activity } = AndroidConfig.Manifest.getMainActivityOrThrow(android.modResults);
    const handled = activity['android:configChanges'].split('|');
    activity['android:configChanges'] = [...new Set([...handled, 'navigation'])].join('|');
    return android;
  });
