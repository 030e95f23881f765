const turnOffInTheme = require('./turnOffInTheme');

/**
 * From Android 15 on, text views also make room for the parts of a letter that extend beyond its width, as those of a
 * bold "k" do. React Native 0.86 measures texts without them, so "In stock" could lose its last word to a hidden second
 * line.
 */
module.exports = turnOffInTheme('android:useBoundsForWidth', '35');
