const addToActivity = require('./addToActivity');

/**
 * When a web page asks for a file, any app can offer to choose one. It could choose a file of this app, such as the one
 * with the member's login, for a page of its own. So this app's files can't be chosen. The web view also accepts their URLs
 * in other spellings, such as "FILE:".
 */
module.exports = addToActivity([
  {
    tag: 'let nobody choose the files of this app',
    anchor: /^class MainActivity/,
    offset: 1,
    newSrc: `  override fun onActivityResult(requestCode: Int, resultCode: Int, data: android.content.Intent?) {
    val files = data?.clipData
    val chosen = List(files?.itemCount ?: 0) { files?.getItemAt(it)?.uri } + data?.data
    val hasOwn = chosen.any { it != null && (it.scheme != "content" || it.authority?.contains(packageName) == true) }
    super.onActivityResult(requestCode, resultCode, if (hasOwn) null else data)
  }
`,
  },
]);
