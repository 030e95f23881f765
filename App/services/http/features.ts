import type { Tokens } from '@/services/account/records';
import type { ApiRequest, ApiResponse } from './options';

/** What some answers require. The client knows no feature: `App/store/answers.ts` hands it theirs at the start. */
export interface Features {
  /** Gives the present shopper new tokens. */
  renewTokens: () => Promise<Tokens>;
  /** The server no longer lets the member in. */
  endLogin: () => void;
  /** Whether the shop makes a call wait for its turn. */
  isHeldBack: (failure: { response?: ApiResponse; config?: ApiRequest }) => boolean;
  /** Sends a held call again when it is the shopper's turn. */
  sendInTurn: (request: ApiRequest, response: ApiResponse) => Promise<unknown>;
  /** The server no longer knows the cart. `message` says so, where the server has words for it. */
  tellCartGone: (message: string) => void;
}
