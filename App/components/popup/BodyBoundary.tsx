import { Component, type PropsWithChildren } from 'react';
import { reportError } from '@/platform/errors';

/** A body that cannot be drawn must not leave its mask over the app. */
export class BodyBoundary extends Component<PropsWithChildren<{ onFail: () => void }>, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch(error: unknown) {
    reportError(error, 'popup');
    this.props.onFail();
  }

  override render = () => (this.state.failed ? null : this.props.children);
}
