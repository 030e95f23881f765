/** The value of the first parameter of that name in an address, as it is written there. */
export function parseUrlParams(url: string, name: string): string | undefined {
  const start = url.indexOf('?');
  if (start < 0) return undefined;
  for (const piece of url.slice(start + 1).split('&')) {
    // An "=" at the very end belongs to the value.
    const [, found, value] = /^(.+)=(.+)$/.exec(piece) ?? [];
    if (found === name) return value;
  }
}
