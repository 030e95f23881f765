import { useEffect, useRef, useState } from 'react';
import { PLAYER_ORIGIN, youtubePlayerUrl, type YoutubePlayerProps } from './youtubePlayerUrl';

/** Plays a YouTube video. The player cannot send messages to the app. */
export function YoutubePlayer({ videoId, title, isPlaying }: YoutubePlayerProps) {
  const frame = useRef<HTMLIFrameElement>(null);
  const [uri] = useState(() => youtubePlayerUrl(videoId, isPlaying));
  useEffect(() => {
    const command = { event: 'command', func: isPlaying ? 'playVideo' : 'pauseVideo', args: '' };
    frame.current?.contentWindow?.postMessage(JSON.stringify(command), PLAYER_ORIGIN);
  }, [isPlaying]);
  return (
    <iframe
      ref={frame}
      title={title}
      src={uri}
      sandbox="allow-scripts allow-same-origin allow-presentation"
      allow="autoplay; fullscreen; encrypted-media"
      referrerPolicy="origin"
      style={{ flex: 1, border: 0 }}
    />
  );
}
