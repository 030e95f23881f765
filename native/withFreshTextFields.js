const { CodeGenerator, withAppDelegate } = require('expo/config-plugins');

/**
 * When a new member accepts the password that an iPhone suggests, the system covers the field. React Native 0.86 uses the
 * same field again on another page, such as the search. The cover stays, so nobody can type there. With this method, it
 * uses no text field twice.
 */
module.exports = (config) =>
  withAppDelegate(config, (ios) => {
    ios.modResults.contents = CodeGenerator.mergeContents({
      src: ios.modResults.contents,
      comment: '//',
      tag: 'use each text field only once',
      anchor: /let delegate = ReactNativeDelegate\(\)/,
      offset: 0,
      newSrc: `    let isReused: @convention(block) () -> Bool = { false }
    class_addMethod(
      object_getClass(NSClassFromString("RCTTextInputComponentView")),
      NSSelectorFromString("shouldBeRecycled"),
      imp_implementationWithBlock(isReused),
      "B@:")`,
    }).contents;
    return ios;
  });
