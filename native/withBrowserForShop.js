const addToActivity = require('./addToActivity');

const INTENT = 'android.content.Intent';

/**
 * Links to the web shop open this app, even those that the app itself means for the browser. While the shop is closed
 * for maintenance, a button that leads to its website would do nothing. iPhones use the browser without being told.
 */
module.exports = addToActivity([
  {
    tag: 'leave for the browser',
    anchor: /^class MainActivity/,
    offset: 1,
    newSrc: `  override fun startActivity(intent: ${INTENT}) {
    if (intent.scheme == "https" && intent.resolveActivity(packageManager)?.packageName == packageName) {
      val anyPage = ${INTENT}(${INTENT}.ACTION_VIEW, android.net.Uri.fromParts("http", "", null))
      intent.selector = anyPage.addCategory(${INTENT}.CATEGORY_BROWSABLE)
      intent.addFlags(${INTENT}.FLAG_ACTIVITY_NEW_TASK)
    }
    super.startActivity(intent)
  }
`,
  },
]);
