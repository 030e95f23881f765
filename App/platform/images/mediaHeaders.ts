/** Tells the media servers who asks, and that modern picture formats are understood. */
export const mediaHeaders = (userAgent: string): Record<string, string> | undefined => ({
  'User-Agent': userAgent,
  'X-IM-Format': 'chrome',
});
