/** The value of the first query parameter with that name, without decoding it. */
export function parseUrlParams(url: string, name: string): string | undefined {
  const start = url.indexOf('?');
  if (start < 0) return undefined;
  for (const piece of url.slice(start + 1).split('&')) {
    // A trailing "=" belongs to the value.
    const [, found, value] = /^(.+)=(.+)$/.exec(piece) ?? [];
    if (found === name) return value;
  }
}
