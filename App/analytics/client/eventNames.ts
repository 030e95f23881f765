export const APP_OPEN = 'app_open';
export const BEGIN_CHECKOUT = 'begin_checkout';
export const ECOMMERCE_PURCHASE = 'purchase';
/** Not "api_failure", because telemetry sends an event of that name to the same service. */
export const API_FAILURE = 'app_api_failure';
