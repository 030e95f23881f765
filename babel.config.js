// A browser runs animations where everything else runs, so it needs no second copy of their code as text.
module.exports = (api) => {
  const isBrowser = api.caller((caller) => caller?.platform === 'web');
  const forBrowsers = { omitNativeOnlyData: true, substituteWebPlatformChecks: true };
  return {
    presets: [['babel-preset-expo', { web: { worklets: false } }]],
    plugins: isBrowser ? [['react-native-worklets/plugin', forBrowsers]] : [],
  };
};
