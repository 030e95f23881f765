/** Whether one text is the beginning of the other, so that suggestions for it are still useful. */
export function isPrefixEitherWay(typed: string, other: string) {
  const firstText = typed.trim().toLowerCase();
  const secondText = other.trim().toLowerCase();
  return secondText !== '' && (firstText.startsWith(secondText) || secondText.startsWith(firstText));
}
