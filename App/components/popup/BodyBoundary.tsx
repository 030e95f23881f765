import { Component, type PropsWithChildren } from 'react';
import { reportError } from '@/platform/errors';

/** Closes an overlay that fails to render, so that neither the crash nor its mask blocks the app. */
export class BodyBoundary extends Component<PropsWithChildren<{ onFail: () => void }>, { failed: boolean }> {
  override state = { failed: false };

  static getDerivedStateFromError = () => ({ failed: true });

  override componentDidCatch(error: unknown) {
    reportError(error, 'overlay');
    this.props.onFail();
  }

  override render = () => (this.state.failed ? null : this.props.children);
}
