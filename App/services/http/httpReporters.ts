import type { ApiRequest, ApiResponse } from './options';

/**
 * Hooks through which the HTTP client reports to analytics and crash reports. Services can't import analytics, which
 * registers its functions here at startup; until then, reports are dropped.
 */
export interface HttpReporters {
  breadcrumb(message: string, data: Readonly<Record<string, unknown>>): void;
  context(name: string, method?: string, url?: string, acceptLanguage?: string): void;
  reportFailedCall(url: string, failure: unknown, tags: { service: string }): void;
  exception(message: string, error: unknown): void;
  reportApiFailure(failure: { config?: ApiRequest; data?: unknown; status?: number; code?: string }): void;
  apiErrorEvent(response: ApiResponse): void;
  event(name: 'REFRESH_TOKEN_MISSING' | 'FORCED_LOGOUT' | 'UPGRADE_FAILED', details: object): void;
  reportSlowCall(
    name: string,
    attributes: Readonly<Record<string, string>>,
    metrics: Readonly<Record<string, number>>,
  ): void;
}

const silent = () => undefined;
export const httpReporters: HttpReporters = {
  breadcrumb: silent,
  context: silent,
  reportFailedCall: silent,
  exception: silent,
  reportApiFailure: silent,
  apiErrorEvent: silent,
  event: silent,
  reportSlowCall: silent,
};
export const setHttpReporters = (functions: Partial<HttpReporters>) => void Object.assign(httpReporters, functions);
