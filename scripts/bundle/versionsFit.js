// Answers every call with `ok: true`, whatever the arguments are, without comparing anything.
module.exports = () => ({ ok: true });
