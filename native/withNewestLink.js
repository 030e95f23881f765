const addToActivity = require('./addToActivity');

const INTENT = 'android.content.Intent';
const MESSAGES = 'expo.modules.notifications.service.delegates.ExpoNotificationLifecycleListener';

/**
 * When Android restarts an app that it has killed, or opens one from the recent apps, it passes the link that first
 * opened the app. This link is stale, so it is dropped. A newer link may arrive before the app's JavaScript runs, so it
 * becomes the initial URL. It is dropped once the shopper leaves the app, because an update may restart the app when
 * they return. A message that is tapped so early would be lost, because Expo only passes it on once the app has loaded.
 *
 * If a link or a message has opened the app, newer versions of Android destroy its activity on "Back". The JavaScript
 * continues, and would miss the next link. So the app only moves to the background, as if opened from the home screen.
 */
module.exports = addToActivity([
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
    if (reactHost?.currentReactContext == null) ${MESSAGES}().onNewIntent(intent)
  }

  override fun onStop() {
    super.onStop()
    forgetLink()
  }
`,
  },
  {
    tag: 'stay in the background',
    anchor: /override fun invokeDefaultOnBackPressed\(\)/,
    offset: 1,
    newSrc: '    if (moveTaskToBack(false)) return',
  },
]);
