const { AndroidConfig } = require('expo/config-plugins');

/**
 * Gives Android builds more memory. With what Expo's template allows, a release build of this many packages can stop
 * with "OutOfMemoryError: Metaspace".
 */
module.exports = AndroidConfig.BuildProperties.createBuildGradlePropsConfigPlugin(
  [{ propName: 'org.gradle.jvmargs', propValueGetter: () => '-Xmx4096m -XX:MaxMetaspaceSize=1024m' }],
  'withBuildMemory',
);
