import type { Tokens } from '@/services/account/records';
import type { ApiRequest, ApiResponse } from './options';

/**
 * Callbacks for responses that need a feature. The HTTP client can't import features, so `App/store/answers.ts` passes
 * them in at startup.
 */
export interface FeatureCallbacks {
  /** Requests new tokens for the current shopper. */
  renewTokens: () => Promise<Tokens>;
  /** Logs the member out, because the server no longer accepts the login. */
  endLogin: () => void;
  /** Whether the waiting room holds a call back. */
  isHeldBack: (failure: { response?: ApiResponse; config?: ApiRequest }) => boolean;
  /** Resends a held call when it is the shopper's turn. */
  sendInTurn: (request: ApiRequest, response: ApiResponse) => Promise<unknown>;
  /**
   * Notifies the shopper that the cart no longer exists. `message` is the server's text, if there is one. `isLoad` means
   * that the refused call would have changed nothing.
   */
  handleCartGone: (message: string, isLoad: boolean) => void;
}
