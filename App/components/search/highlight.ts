type Parts = readonly [before: string, marked: string, after: string];

const whole = (term: string, isMarked: boolean): Parts => (isMarked ? ['', term, ''] : [term, '', '']);

/** Splits a suggestion around the typed text, which is shown as it was typed. */
export function highlight(term: string, typed: string): Parts {
  const at = term.indexOf(typed.toLowerCase());
  if (at < 0) return whole(term, term.toLowerCase() === typed.toLowerCase());
  return [term.slice(0, at), typed, term.slice(at + typed.length)];
}

/** Like `highlight`, for hashtags. These keep their own upper and lower case, and must begin with "#". */
export function highlightHashtag(tag: string, typed: string): Parts {
  const isSame = tag.toLowerCase() === typed.toLowerCase();
  const [before, marked, after] = highlight(tag, typed);
  if (isSame || !marked || !tag.startsWith('#')) return whole(tag, isSame);
  return [before, tag.slice(before.length, tag.length - after.length), after];
}
