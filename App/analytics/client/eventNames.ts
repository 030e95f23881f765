export const APP_OPEN = 'app_open';
export const BEGIN_CHECKOUT = 'begin_checkout';
export const ECOMMERCE_PURCHASE = 'purchase';
/** Telemetry sends an "api_failure" of its own to the same service. */
export const API_FAILURE = 'app_api_failure';
