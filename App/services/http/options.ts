import type { AxiosResponse, InternalAxiosRequestConfig } from 'axios';

/** What a call says about itself, beside its fields, as `$config`. */
export interface CallOptions {
  /** Names the call in logs; "image_search" also makes the picture its whole encrypted body. */
  action?: string;
  /** Gives an `ApiResult`; without it the caller gets the bare body. */
  newApi?: boolean;
  /** How the client shows a failure; without it the caller does. */
  errorAction?: 'toast' | 'alert';
  encryption?: boolean;
  /** The answer may be a text; from the shop's other calls that is a failure. */
  isText?: boolean;
  /** The body as it is, instead of the call's fields. */
  data?: unknown;
  /** Added after all other headers. */
  header?: Readonly<Record<string, string | undefined>>;
  timeout?: number;
  /** The answer has a list in which the place says what an entry is about: an empty one stays, as `undefined`. */
  keepsPlaces?: boolean;
  /** Sends the call to the commerce platform, even if its path belongs elsewhere. */
  isK7?: boolean;
  /** The shop tells everybody the same. Other answers are for the member who was there, and dropped once they have left. */
  isPublic?: boolean;
  /** The cart may be gone. The caller copes with that, so the shopper is not told. */
  mayBeGone?: boolean;
  /** Goes out even while the same question is on its way. Browsers let it wait for that answer, to use it twice. */
  isUrgent?: boolean;
}

interface Markers extends CallOptions {
  metadata?: { startTime: number };
  /** Sends the request as it is given. */
  stopHandle?: boolean;
  /** Neither its body nor its answer stands in any log. */
  isSecret?: boolean;
  isTokenRetryReplay?: boolean;
  /** This request has met an expired token already: it causes no other refresh. */
  _retry?: boolean;
  /** The shopper who was signed in when the call was first sent. */
  shopper?: string;
  /** The screen that was in front then, by its key. */
  screen?: string;
}

export type ApiRequest = InternalAxiosRequestConfig<unknown, unknown> & Markers;
export type ApiResponse = Omit<AxiosResponse<unknown, unknown>, 'config'> & { config: ApiRequest };

export interface Fields extends Readonly<Record<string, unknown>> {
  $config?: CallOptions;
  headerConfig?: { headers: Readonly<Record<string, string | number>> };
}

/** What a `newApi` call gives. */
export interface ApiResult<T> {
  data: T;
  errorCode: number;
  success: boolean;
}

/** What a failed call rejects with. */
export interface ApiError {
  message: string;
  code?: string | number;
  errorCode?: string | number;
  data?: { errors?: readonly HybrisError[]; error_description?: string; [field: string]: unknown };
}
export interface HybrisError {
  msgCode?: string;
  message?: string;
  [field: string]: unknown;
}
