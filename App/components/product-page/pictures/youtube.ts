import { details } from '@/platform/device/details';

const HOSTS = ['youtube.com', 'youtube-nocookie.com'].flatMap((host) => [host, `www.${host}`]);

function parseVideoUrl(address = '') {
  try {
    const url = new URL(address);
    return HOSTS.includes(url.hostname.toLowerCase()) ? url : undefined;
  } catch {
    return undefined;
  }
}

/** The video ID in a YouTube URL. On other sites "v" may mean anything, such as a version. */
export const youtubeIdOf = (address?: string) => parseVideoUrl(address)?.searchParams.get('v') || undefined;

/** YouTube only plays embedded videos if the request has a `Referer`. */
export function provideEmbeddedHeaders(url: string, tag: string): Record<string, string> | undefined {
  const isWanted = tag === 'iframe' && parseVideoUrl(url)?.protocol === 'https:' && details.applicationId;
  return isWanted ? { Referer: `https://${details.applicationId?.toLowerCase()}` } : undefined;
}
