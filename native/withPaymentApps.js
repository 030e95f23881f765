const { withAndroidManifest, withInfoPlist } = require('expo/config-plugins');

/** What the links of payment apps begin with. A phone tells nobody whether an app is there who has not named it. */
const SCHEMES = ['octopus', 'payme', 'weixin', 'market'];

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
