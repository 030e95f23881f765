// Passes on just two of Ramda's functions, each required from its own module, so the package's
// index isn't loaded.
exports.pick = require('ramda/src/pick');
exports.omit = require('ramda/src/omit');
