const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

const INTENT = 'android.content.Intent';

/**
 * Android starts an app that it has ended, or that is opened from the list of the last ones, with the link that once opened
 * it, and hands over a newer one before the app's own code runs. So the app forgets the old one, and finds the newest when
 * it asks how it was opened. Once the shopper has left, that one is old too: an update starts the app again at the return.
 */
const additions = [
  {
    tag: 'forget the old link',
    anchor: /super\.onCreate\(null\)/,
    offset: 0,
    newSrc: `    val isFromHistory = (intent.flags and ${INTENT}.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromHistory) forgetLink()`,
  },
  {
    tag: 'keep the newest link',
    anchor: /^class MainActivity/,
    offset: 1,
    newSrc: `  private fun forgetLink() = setIntent(${INTENT}(${INTENT}.ACTION_MAIN))

  override fun onNewIntent(intent: ${INTENT}) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

  override fun onStop() {
    super.onStop()
    forgetLink()
  }
`,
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
