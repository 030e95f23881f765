/** Path prefixes by which a request finds its host; the sandbox server answers under the same ones. */
export const APP_SCHEMA = '/rozoravo/zuvar/api/v1.0.0';
export const WP_SCHEMA = '/app-web/zuvar';
export const K7_SCHEMA = '/api/v2/zuvar';
export const GATEWAY_SCHEMA = '/rozoravo/zuvar/apiGateway/v1.0.0/hybris/rest/v1/hybris';
