const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

const INTENT = 'android.content.Intent';

/**
 * An app that Android has ended starts again with the link that once opened it, and is given a newer one before its own
 * code runs. So it forgets the old one, and finds the newest when it asks how it was opened.
 */
const additions = [
  {
    tag: 'forget the old link',
    anchor: /super\.onCreate\(null\)/,
    offset: 0,
    newSrc: `    if (savedInstanceState != null) setIntent(${INTENT}(${INTENT}.ACTION_MAIN))`,
  },
  {
    tag: 'keep the newest link',
    anchor: /^class MainActivity/,
    offset: 1,
    newSrc: `  override fun onNewIntent(intent: ${INTENT}) {\n    setIntent(intent)\n    super.onNewIntent(intent)\n  }\n`,
  },
];

module.exports = (config) =>
  withMainActivity(config, (android) => {
    for (const addition of additions) {
      const { contents: src } = android.modResults;
      android.modResults.contents = CodeGenerator.mergeContents({ src, comment: '//', ...addition }).contents;
    }
    return android;
  });
