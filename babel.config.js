// Browsers run animations on the main thread, so they don't need a second copy of the worklets' code as text.
module.exports = (api) => {
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  const forBrowsers = { omitNativeOnlyData: true, substituteWebPlatformChecks: true };
  return {
    presets: [['babel-preset-expo', { web: { worklets: false } }]],
    plugins: isBrowser ? [['react-native-worklets/plugin', forBrowsers]] : [],
  };
};
