/** Shows the media servers which app is asking, and that it supports modern image formats. */
export const mediaHeaders = (userAgent: string): Record<string, string> | undefined => ({
  'User-Agent': userAgent,
  'X-IM-Format': 'chrome',
});
