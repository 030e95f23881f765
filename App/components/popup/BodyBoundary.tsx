import { Component, type PropsWithChildren } from 'react';
import { reportError } from '@/platform/errors';

/** What cannot be drawn must neither take the app with it nor leave its mask over it. */
export class BodyBoundary extends Component<PropsWithChildren<{ onFail: () => void }>, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch(error: unknown) {
    reportError(error, 'overlay');
    this.props.onFail();
  }

  override render = () => (this.state.failed ? null : this.props.children);
}
