/** Whether somebody who has typed one text is on the way from or to the other, so that what goes with it still helps. */
export function belongTogether(typed: string, other: string) {
  const [one, two] = [typed.trim().toLowerCase(), other.trim().toLowerCase()];
  return two !== '' && (one.startsWith(two) || two.startsWith(one));
}
