const { CodeGenerator, withMainApplication } = require('expo/config-plugins');

const FLAGS = 'com.facebook.react.internal.featureflags';

/**
 * When a text field in a scroll view gets the focus, Android looks for the next one. React Native 0.86 then reads a tree
 * of views that another thread may already have deleted, which crashes the app at times. It contains the fix, but only
 * version 0.87 turns it on.
 */
module.exports = (config) =>
  withMainApplication(config, (android) => {
    android.modResults.contents = CodeGenerator.mergeContents({
      src: android.modResults.contents,
      comment: '//',
      tag: 'find the next text field safely',
      anchor: /loadReactNative\(this\)/,
      offset: 1,
      newSrc: `    ${FLAGS}.ReactNativeFeatureFlags.dangerouslyForceOverride(
      object : ${FLAGS}.ReactNativeNewArchitectureFeatureFlagsDefaults() {
        override fun fixFindShadowNodeByTagRaceCondition(): Boolean = true
      }
    )`,
    }).contents;
    return android;
  });
