const turnOffInTheme = require('./turnOffInTheme');

/**
 * Some phones, such as Xiaomi's, invert the colours of light apps in their dark mode. Texts on photos could then not be
 * read, and many tills can't scan a white code on black.
 */
module.exports = turnOffInTheme('android:forceDarkAllowed', '29');
