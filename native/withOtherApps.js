const { withAndroidManifest, withInfoPlist } = require('expo/config-plugins');

/** URL schemes of payment and map apps. A phone only reveals whether an app is installed if its scheme is declared. */
const SCHEMES = require('./otherApps.json');

const link = (scheme) => ({
  action: [{ $: { 'android:name': 'android.intent.action.VIEW' } }],
  // Without a host, Android would hide apps whose links have one, such as Octopus.
  data: [{ $: { 'android:scheme': scheme, 'android:host': '*' } }],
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
