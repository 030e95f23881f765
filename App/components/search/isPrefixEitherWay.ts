/** Whether one text is the beginning of the other, so that suggestions for it are still useful. */
export function isPrefixEitherWay(typed: string, other: string) {
  const one = typed.trim().toLowerCase();
  const two = other.trim().toLowerCase();
  return two !== '' && (one.startsWith(two) || two.startsWith(one));
}
