const { withAndroidManifest, withInfoPlist } = require('expo/config-plugins');

/** What the links of apps for paying and for finding the way begin with. A phone says only of those whether they are there. */
const SCHEMES = require('./otherApps.json');

const link = (scheme) => ({
  action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
  data: [{ $: { 'android:scheme': scheme } }],
});

module.exports = (config) =>
  withInfoPlist(
    withAndroidManifest(config, (android) => {
      const { manifest } = android.modResults;
      manifest.queries = [...(manifest.queries ?? []), { intent: SCHEMES.map(link) }];
      return android;
    }),
    (ios) => {
      const known = ios.modResults.LSApplicationQueriesSchemes ?? [];
      ios.modResults.LSApplicationQueriesSchemes = [...new Set([...known, ...SCHEMES])];
      return ios;
    },
  );
