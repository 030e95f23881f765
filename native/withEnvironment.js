const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * Allows plain http and test links only in the Android builds that need them, even if the native project was generated
 * for another environment. iOS needs no such step: it allows plain http on the local network, and its link schemes are
 * written again each time.
 */
module.exports = (config, { allowsHttp, foreignSchemes }) =>
  withAndroidManifest(config, (android) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(android.modResults);
    if (allowsHttp) application.$['android:usesCleartextTraffic'] = 'true';
    else delete application.$['android:usesCleartextTraffic'];
    for (const activity of application.activity ?? [])
      for (const filter of activity['intent-filter'] ?? [])
        if (filter.data) filter.data = filter.data.filter(({ $ }) => !foreignSchemes.includes($['android:scheme']));
    return android;
  });
