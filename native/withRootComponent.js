const { withAppDelegate, withMainActivity } = require('expo/config-plugins');

const NAME = 'davezeruv';

const replace = (find, by) => (config) => {
  const { contents } = config.modResults;
  if (!find.test(contents)) throw new Error(`The native project no longer names its root component as ${find}`);
  config.modResults.contents = contents.replace(find, by);
  return config;
};

/** The native projects start the app's root component by its own name instead of the usual "main". */
module.exports = (config) =>
  withAppDelegate(
    withMainActivity(config, replace(/(getMainComponentName\(\): String = )"\w+"/, `$1"${NAME}"`)),
    replace(
      /^(class AppDelegate: .*ExpoReactNativeFactoryProvider \{\n)(?:  let reactNativeFactoryModuleName = .*\n)?/m,
      `$1  let reactNativeFactoryModuleName = "${NAME}"\n`,
    ),
  );
