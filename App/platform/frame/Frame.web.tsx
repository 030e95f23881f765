import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import type { FrameProps } from './frameProps';

/** Embeds a page of another site, which cannot send messages to the app. */
export const Frame = ({ uri, title, style }: FrameProps) => (
  <iframe
    title={title}
    src={uri}
    sandbox="allow-scripts allow-same-origin allow-presentation"
    allow="autoplay; fullscreen; encrypted-media"
    referrerPolicy="origin"
    style={{ border: 0, ...(StyleSheet.flatten(style) as CSSProperties) }}
  />
);
