const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/**
 * What only some builds for Android may do, also when the native project was made for another one: speak over plain http,
 * and open test links. iOS lets any app speak so with computers nearby, and its links are written again each time.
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
