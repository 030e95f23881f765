/** Path prefixes that determine a request's host. The sandbox server uses the same ones. */
export const APP_SCHEMA = '/rozoravo/zuvar/api/v1.0.0';
export const WP_SCHEMA = '/app-web/zuvar';
export const K7_SCHEMA = '/api/v2/zuvar';
export const GATEWAY_SCHEMA = '/rozoravo/zuvar/apiGateway/v1.0.0/hybris/rest/v1/hybris';
