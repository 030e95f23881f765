import type { CSSProperties } from 'react';
import { StyleSheet } from 'react-native';
import type { FrameProps } from './frameProps';

/** A page of another site inside one of ours. It cannot speak to the app. */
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
