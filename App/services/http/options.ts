import type { AxiosResponse, InternalAxiosRequestConfig } from 'axios';

/** Options of a call, passed as `$config` beside its fields. */
export interface CallOptions {
  /** Names the call in logs. "image_search" also makes the image the whole encrypted body. */
  action?: string;
  /** Resolves to an `ApiResult` instead of the response body. */
  newApi?: boolean;
  /** Makes the client show failures; by default, the caller does. */
  errorAction?: 'toast' | 'alert';
  encryption?: boolean;
  /** Allows a response that is HTML or invalid JSON. For the shop's other calls, that is a failure. */
  isText?: boolean;
  /** The request body, instead of the call's fields. */
  data?: unknown;
  /** Added last, so they override the default headers. */
  header?: Readonly<Record<string, string | undefined>>;
  timeout?: number;
  /** Keeps empty list entries, as `undefined`, because their positions matter. */
  keepsPlaces?: boolean;
  /** Sends the call to the commerce platform, whatever its path. */
  isK7?: boolean;
  /** The answer is the same for everybody. Other answers belong to a member, and are dropped after a logout. */
  isPublic?: boolean;
  /** The cart or order may not exist. The caller handles that, so the shopper is not notified. */
  mayBeGone?: boolean;
  /**
   * Sends the call even if an identical one is in flight. Browsers would otherwise delay it, to reuse the other's
   * response.
   */
  isUrgent?: boolean;
}

interface Markers extends CallOptions {
  metadata?: { startTime: number };
  /** Sends the request as it is: no base URL or common headers are added, and its fields are not encoded. */
  stopHandle?: boolean;
  /** Sends analytics, so no screen lacks anything if the call is lost. */
  isAnalytics?: boolean;
  /** Neither the body nor the response is logged. */
  isSecret?: boolean;
  isTokenRetryReplay?: boolean;
  /** The request has already triggered a token refresh, and must not cause another one. */
  _retry?: boolean;
  /** The shopper who was logged in when the call was first sent. */
  shopper?: string;
  /** Key of the screen that was focused when the call was sent. */
  screen?: string;
}

export type ApiRequest = InternalAxiosRequestConfig<unknown, unknown> & Markers;
export type ApiResponse = Omit<AxiosResponse<unknown, unknown>, 'config'> & { config: ApiRequest };

export interface Fields extends Readonly<Record<string, unknown>> {
  $config?: CallOptions;
  headerConfig?: { headers: Readonly<Record<string, string | number>> };
}

/** The result of a `newApi` call. */
export interface ApiResult<T> {
  data: T;
  errorCode: number;
  success: boolean;
}

/** The value that a failed call rejects with. */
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
