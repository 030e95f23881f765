/**
 * Converts queued events into the nested records that the click-stream collectors receive.
 * formatEvents combines each event with the sender's app, device and user data, and getEvent lays
 * out the columns. Along the way, pick forces objects into a fixed set of fields, with null for
 * what is unknown, while eventGA4ParamsConvertor turns flat fields into a list of typed key-value
 * pairs. Nothing is kept between calls, and the events themselves are not changed.
 */
type Fields = Readonly<Record<string, unknown>>;

export interface QueuedEvent {
  event_id: string;
  event_name: string;
  event_params: Fields;
  /**
   * An event without items is sent with an empty list, not with null.
   */
  items?: readonly Fields[];
  event_date: string;
  event_timestamp: number;
  /** The member whose event it is. */
  user?: Fields;
}
/** Data about the app, the device and the current user for each record. Unknown values are sent as null. */
export interface Sender {
  app: Fields;
  device: Fields;
  user: Fields;
}

export const BUILT_IN_EVENTS = [
  'view_item_list',
  'select_promotion',
  'view_promotion',
  'select_item',
  'view_item',
  'add_to_wishlist',
  'add_to_cart',
  'remove_from_cart',
  'view_cart',
  'begin_checkout',
  'purchase',
  'login',
  'search',
  'share',
  'sign_up',
  'add_shipping_info',
  'add_payment_info',
  'page_view',
  'first_open',
  'contact_cs',
  'enter_express',
];

/** Never sent as event parameters: the record has separate fields for those that may be reported. */
const OMITTED_PARAMS = new Set([
  'day_of_week',
  'character',
  'destination',
  'origin',
  'sessionId',
  'page_type',
  'gaLoginStatus',
  'customer_id',
  'customer_member_type',
  'region',
  'page_language',
  'user_id',
]);

/**
 * These names are also in OMITTED_PARAMS, so a record carries them as user properties and not a
 * second time as event parameters.
 */
const USER = ['customer_id', 'customer_member_type', 'gaLoginStatus', 'character'];
const APP_FIELDS = ['id', 'version', 'install_store', 'firebase_app_id', 'install_source'];
const DEVICE_FIELDS = [
  'category',
  'mobile_brand_name',
  'mobile_model_name',
  'mobile_marketing_name',
  'mobile_os_hardware_model',
  'operating_system',
  'operating_system_version',
  'vendor_id',
  'advertising_id',
  'language',
  'is_limited_ad_tracking',
  'time_zone_offset_seconds',
];
/**
 * Each item has all of these fields in the record. Fields outside this list are passed on too,
 * unlike those of the app and the device.
 */
const ITEM_FIELDS = [
  'item_id',
  'item_name',
  'index',
  'price',
  'discount',
  'currency',
  'quantity',
  'item_revenue',
  'item_refund',
  'coupon',
  'affiliation',
  'item_list_id',
  'item_list_name',
  'location_id',
  'promotion_id',
  'promotion_name',
  'creative_name',
  'creative_slot',
  'item_variant',
];
/**
 * Picked from an empty object, so the record has every one of these keys with the value null.
 */
const ECOMMERCE_FIELDS = [
  'total_item_quantity',
  'purchase_revenue',
  'refund_value',
  'shipping_value',
  'tax_value',
  'unique_items',
  'transaction_id',
];

/**
 * Names outside the list are dropped. Only null and undefined become null: 0, false and an empty
 * string are kept. For example, picking "id" and "version" from { id: 0, x: 1 } gives { id: 0,
 * version: null }.
 */
const pick = (fields: Fields, names: readonly string[]) =>
  Object.fromEntries(names.map((name) => [name, fields[name] ?? null]));

/**
 * Fills at most one of the four slots: "a" goes to string_value, 3 to int_value and 2.5 to
 * float_value. Booleans, objects, null and NaN leave all four null, so the key is still reported
 * but without a value.
 */
function toTypedValue(value: unknown) {
  const emptyValue = { string_value: null, int_value: null, float_value: null, double_value: null };
  if (typeof value === 'string') return { ...emptyValue, string_value: value };
  if (Number.isInteger(value)) return { ...emptyValue, int_value: value };
  return typeof value === 'number' && String(value).includes('.') ? { ...emptyValue, float_value: value } : emptyValue;
}
export const eventGA4ParamsConvertor = (fields: Fields) =>
  Object.entries(fields).map(([key, value]) => ({ key, value: toTypedValue(value) }));

/**
 * The order of the spreads matters: the item's own fields come first, then the null defaults for
 * missing ones, and last the index, which must be a whole number. An index of "3" becomes 3.
 */
const getItem = (item: Fields) => ({
  ...item,
  ...pick(item, ITEM_FIELDS),
  index: item.index ? Number.parseInt(String(item.index as string | number), 10) : null,
});

/** An event in the format of the click-stream collectors: the columns of the analytics service's export. */
const getEvent = (event: QueuedEvent, { app, device, user }: Sender) => ({
  event_id: event.event_id,
  event_date: event.event_date,
  event_timestamp: event.event_timestamp,
  event_name: event.event_name,
  event_previous_timestamp: null,
  event_bundle_sequence_id: null,
  event_server_timestamp_offset: 0,
  user_id: user.customer_id ?? null,
  user_first_touch_timestamp: null,
  user_pseudo_id: null,
  is_active_user: null,
  stream_id: null,
  platform: 'app',
  traffic_source: null,
  event_dimensions: null,
  privacy_info: { analytics_storage: 'Unset', ads_storage: 'Unset', user_transient_token: null },
  app_info: pick(app, APP_FIELDS),
  geo: null,
  ecommerce: pick({}, ECOMMERCE_FIELDS),
  items: (event.items ?? []).map(getItem),
  collected_traffic_source: null,
  event_value: null,
  user_ltv: null,
  device: {
    ...pick(device, DEVICE_FIELDS),
    web_info: { browser: null, browser_version: null },
    device_id: device.device_id ?? null,
  },
  user_properties: eventGA4ParamsConvertor(pick(user, USER)),
  event_params: eventGA4ParamsConvertor(
    Object.fromEntries(Object.entries(event.event_params).filter(([name]) => !OMITTED_PARAMS.has(name))),
  ),
});

/**
 * The user stored with an event takes precedence over the current one, so an event that was queued
 * before a login or logout keeps its own member. The app and device data are the same for the
 * whole batch.
 */
export const formatEvents = (events: readonly QueuedEvent[], sender: Sender) =>
  events.map((event) => getEvent(event, { ...sender, user: event.user ?? sender.user }));
