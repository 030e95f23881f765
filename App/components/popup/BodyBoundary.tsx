import { Component, type PropsWithChildren } from 'react';
import { reportError } from '@/platform/errors';

/** If a popup's body fails to draw, the popup closes: neither the app nor the popup's mask may block the shopper. */
export class BodyBoundary extends Component<PropsWithChildren<{ onFail: () => void }>, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch(error: unknown) {
    reportError(error, 'overlay');
    this.props.onFail();
  }

  override render = () => (this.state.failed ? null : this.props.children);
}
