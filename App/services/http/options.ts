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
  /** The answer has a list in which positions matter, so empty entries stay, as `undefined`. */
  keepsPlaces?: boolean;
  /** Sends the call to the commerce platform, even if its path belongs elsewhere. */
  isK7?: boolean;
  /** The answer is the same for everybody. Other answers are for one member, and dropped once they have logged out. */
  isPublic?: boolean;
  /** The cart may no longer exist. The caller handles that, so the shopper is not told. */
  mayBeGone?: boolean;
  /** Is sent even while the same request is running. Browsers would otherwise hold it back, to reuse that answer. */
  isUrgent?: boolean;
}

interface Markers extends CallOptions {
  metadata?: { startTime: number };
  /** Sends the request as it is given. */
  stopHandle?: boolean;
  /** Neither its body nor its answer is in any log. */
  isSecret?: boolean;
  isTokenRetryReplay?: boolean;
  /** This request has already met an expired token, and must not cause another refresh. */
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
