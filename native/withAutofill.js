const addToActivity = require('./addToActivity');

/** Time (ms) until a page or sheet has slid in. */
const SETTLING = 500;

/**
 * Android offers saved logins, addresses and one-time codes only for a field that is laid out while it can be seen. React
 * Native does not lay out a page again when the shopper returns to it, or a sheet once it has slid in. So a field is laid
 * out again soon after it has got the focus. No version has a fix yet.
 */
module.exports = addToActivity([
  {
    tag: 'offer what can be filled in',
    anchor: /super\.onCreate\(null\)/,
    offset: 1,
    newSrc: `    window.decorView.viewTreeObserver.addOnGlobalFocusChangeListener { _, field ->
      if (field is android.widget.EditText) field.postDelayed({
        if (field.isFocused && field.width > 0) field.layout(field.left, field.top, field.right, field.bottom)
      }, ${SETTLING})
    }`,
  },
]);
