/** Identifies the app to the media servers, and requests modern image formats. */
export const mediaHeaders = (userAgent: string): Record<string, string> | undefined => ({
  'User-Agent': userAgent,
  'X-IM-Format': 'chrome',
});
