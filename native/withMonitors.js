const addToActivity = require('./addToActivity');

const READ_DENSITY = 'com.facebook.react.uimanager.DisplayMetricsHolder.initDisplayMetrics(this)';

/**
 * Phones can show the app on a monitor (Samsung DeX, Android's desktop mode). React Native always scales texts for the
 * phone's own screen, so they would be several times too large there, and cut off. Each time after it has read that
 * screen's density, the activity makes it read the density of the screen that shows the app. No version has a fix yet.
 */
module.exports = addToActivity([
  {
    tag: 'scale texts for the screen that shows them',
    anchor: /^class MainActivity/,
    offset: 1,
    newSrc: `  override fun setContentView(view: android.view.View?) {
    super.setContentView(view)
    ${READ_DENSITY}
  }

  override fun onConfigurationChanged(newConfig: android.content.res.Configuration) {
    super.onConfigurationChanged(newConfig)
    ${READ_DENSITY}
  }
`,
  },
]);
