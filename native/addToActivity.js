const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

/** A plugin that adds lines to Android's main activity, each next to the line that its `anchor` finds. */
module.exports = (additions) => (config) =>
  withMainActivity(config, (android) => {
    for (const addition of additions) {
      const { contents: src } = android.modResults;
      android.modResults.contents = CodeGenerator.mergeContents({ src, comment: '//', ...addition }).contents;
    }
    return android;
  });
