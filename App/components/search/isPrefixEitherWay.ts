/** Whether one text is a step in typing the other, so that its suggestions are still useful. */
export function isPrefixEitherWay(typed: string, other: string) {
  const [one, two] = [typed.trim().toLowerCase(), other.trim().toLowerCase()];
  return two !== '' && (one.startsWith(two) || two.startsWith(one));
}
