import { WebPage } from './WebPage';

export interface FrameProps {
  uri: string;
  /** What a screen reader calls the page. */
  title: string;
  /** Tells each address that the page goes to, as far as it can be known. */
  onNavigate?: (address: string) => void;
}

/** A page that is shown as it is. */
export const Frame = ({ uri, title, onNavigate }: FrameProps) => (
  <WebPage
    source={{ uri }}
    accessibilityLabel={title}
    startInLoadingState
    onNavigationStateChange={({ url }) => onNavigate?.(url)}
  />
);
