/** Tells the media servers which app is asking, and that it supports modern picture formats. */
export const mediaHeaders = (userAgent: string): Record<string, string> | undefined => ({
  'User-Agent': userAgent,
  'X-IM-Format': 'chrome',
});
