const addToActivity = require('./addToActivity');

/**
 * Android replaces the activity when the shopper changes the phone's font size or display size. Expo would report the
 * end of the old one only after the new one has started, so the packages would keep using the old one: photos could no
 * longer be chosen until the app is closed.
 */
module.exports = addToActivity([
  {
    tag: 'report the end of a replaced activity',
    anchor: /^class MainActivity/,
    offset: 1,
    newSrc: `  override fun onDestroy() {
    if (isChangingConfigurations) reactHost?.onHostDestroy(this)
    super.onDestroy()
  }
`,
  },
]);
