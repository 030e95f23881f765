export const PLAYER_ORIGIN = 'https://www.youtube-nocookie.com';

export interface YoutubePlayerProps {
  videoId: string;
  title: string;
  isPlaying: boolean;
  headers?: Record<string, string>;
}

/** The URL of the player, with its controls hidden. */
export function youtubePlayerUrl(videoId: string, startsAtOnce: boolean) {
  const settings = new URLSearchParams({
    loop: '1',
    playlist: videoId,
    controls: '0',
    iv_load_policy: '3',
    cc_load_policy: '0',
    playsinline: '1',
    enablejsapi: '1',
    autoplay: startsAtOnce ? '1' : '0',
  });
  return `${PLAYER_ORIGIN}/embed/${encodeURIComponent(videoId)}?${settings}`;
}
