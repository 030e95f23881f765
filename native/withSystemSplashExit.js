const addToActivity = require('./addToActivity');

/**
 * Lets Android 12 and 13 remove the splash screen themselves. If `expo-splash-screen` does it, these versions leave it in
 * front of the app for good when the shopper switches to another app during the start, and on some phones the app
 * crashes.
 */
module.exports = addToActivity([
  {
    tag: 'leave the splash screen to the system',
    anchor: /super\.onCreate\(null\)/,
    offset: 1,
    newSrc: '    if (android.os.Build.VERSION.SDK_INT in 31..33) splashScreen.clearOnExitAnimationListener()',
  },
]);
