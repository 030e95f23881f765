type Parts = readonly [before: string, marked: string, after: string];

const wholeTerm = (term: string, isMarked: boolean): Parts => (isMarked ? ['', term, ''] : [term, '', '']);

/** Splits a suggestion around the typed text, which is shown as it was typed. */
export function highlight(term: string, typed: string): Parts {
  const index = term.indexOf(typed.toLowerCase());
  if (index < 0) return wholeTerm(term, term.toLowerCase() === typed.toLowerCase());
  return [term.slice(0, index), typed, term.slice(index + typed.length)];
}

/** Like `highlight`, for hashtags. These keep their own upper and lower case, and must begin with "#". */
export function highlightHashtag(tag: string, typed: string): Parts {
  const isSame = tag.toLowerCase() === typed.toLowerCase();
  const [before, marked, after] = highlight(tag, typed);
  if (isSame || !marked || !tag.startsWith('#')) return wholeTerm(tag, isSame);
  return [before, tag.slice(before.length, tag.length - after.length), after];
}
