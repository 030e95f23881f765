import type {
  CartAddress,
  DateSlot,
  DeliveryModes,
  PickupStore,
  StockFulfillment,
  TimeSlot,
} from '@/services/cart/records';

export interface ChosenStore extends Pick<
  PickupStore,
  'zuduPayCollect' | 'pickupExpressEligible' | 'zuduSelfPickIsland'
> {
  storeId?: string;
  storeName?: string;
  deliveryMode?: string;
  showPickupStore?: boolean;
  comeFrom?: string;
}

export const initial = {
  deliveryModeList: [] as DeliveryModes | readonly never[],
  /** The cart's delivery method when the cart page last loaded it. */
  currentDeliveryMode: null as string | null,
  deliveryAddress: undefined as CartAddress | null | undefined,
  billingAddress: undefined as CartAddress | null | undefined,
  /** The store that was last chosen while there was no cart. */
  cachePayload: {} as ChosenStore,
  /** A link to a store is waiting until a cart has loaded. */
  isFromOpenCce: false,
  storeValue: '',
  plpValue: '',
  cceType: '',
  /** The shopper has already been asked about the stores of a category. */
  skipStoreCategoriesCheck: false,

  stockFulfillment: undefined as StockFulfillment | undefined,

  fetchingTimeslot: false,
  timeslotList: null as readonly DateSlot[] | null,
  isTimeslotsAvailable: [] as { isAvailable?: boolean; ErrorCode?: string } | readonly never[] | undefined,
  isSelfPickTimeslotsAvailable: false as boolean | '',
  deliveryAvailable: false as boolean | undefined,
  deliveryTimeslot: '' as TimeSlot | '' | undefined,
  timeslotId: '' as string | undefined,
  currentDeliveryTimeSlot: [] as TimeSlot | readonly DateSlot[],
  earliestDeliveryTimeSlot: [] as TimeSlot | readonly never[],
  previousTimeSlot: undefined as TimeSlot | null | undefined,
  isSelectedTimeSlot: false,
  /** The timeslot that the shopper selected last. Another destination may offer it too. */
  selectedTimeSlot: undefined as TimeSlot | undefined,
};
type State = typeof initial;

export const setters = {
  /** Stores an address that the server has returned, without setting it on the cart. */
  keepDeliveryAddress: (deliveryAddress?: CartAddress | null) => ({ deliveryAddress }),
  getCachePayload: (cachePayload: ChosenStore) => ({ cachePayload }),
  getTimeslotListSuccess: (
    timeslotList: readonly DateSlot[],
    isTimeslotsAvailable?: { isAvailable?: boolean; ErrorCode?: string },
  ) => ({ timeslotList, isTimeslotsAvailable, fetchingTimeslot: false }),
  setBillingAddress: (billingAddress?: CartAddress | null) => ({ billingAddress }),
  setCurrentDeliveryMode: (currentDeliveryMode: string) => ({ currentDeliveryMode }),
  setDefaultDeliveryTimeslotSuccess: (deliveryTimeslot?: TimeSlot) => ({ deliveryTimeslot }),
  setDeliveryModeList: (deliveryModeList: DeliveryModes) => ({ deliveryModeList }),
  setDeliveryTimeSlot: (currentDeliveryTimeSlot: State['currentDeliveryTimeSlot']) => ({ currentDeliveryTimeSlot }),
  setEarliestDeliveryTimeSlot: (earliestDeliveryTimeSlot: TimeSlot) => ({ earliestDeliveryTimeSlot }),
  setIsFromOpenCce: (link: Partial<Pick<State, 'isFromOpenCce' | 'storeValue' | 'plpValue' | 'cceType'>>) => link,
  setIsSelectedTimeSlot: (isSelectedTimeSlot: boolean) => ({ isSelectedTimeSlot }),
  setSelectedTimeSlot: (selectedTimeSlot: TimeSlot) => ({ selectedTimeSlot, isSelectedTimeSlot: true }),
  setPreviousTimeSlot: (previousTimeSlot?: TimeSlot | null) => ({ previousTimeSlot }),
  setStockFulfillment: (stockFulfillment?: StockFulfillment) => ({ stockFulfillment }),
  setTimeslotId: (timeslotId?: string) => ({ timeslotId }),
  setTimeslotList: (timeslotList: readonly DateSlot[] | null) => ({ timeslotList }),
  startFetchingTimeslot: () => ({ fetchingTimeslot: true }),
} satisfies Record<string, (...args: never[]) => Partial<State>>;

type OnFailure = (error?: unknown) => void;

export const requests = {
  getDeliveryMode: () => ({}),
  /** Changes the cart's delivery method, by the code of a delivery mode. */
  setDeliveryMode: (
    payload: { deliveryModeId: string; storeId?: string },
    onSuccess?: () => void,
    onFailure?: OnFailure,
  ) => ({
    payload,
    onSuccess,
    onFailure,
  }),
  /** Sets the cart's delivery address. */
  setDeliveryAddress: (address: CartAddress, onSuccess?: () => void, onFailure?: (errorCode: string) => void) => ({
    address,
    onSuccess,
    onFailure,
  }),
  /** Sets the member's default address, unless the shopper's own choice is still being sent. */
  setUsualAddress: (address: CartAddress) => ({ address }),
  setAddressFailure: () => ({}),
  setPickUpStore: (storeData: ChosenStore, onSuccess?: () => void, onFailure?: OnFailure) => ({
    storeData,
    onSuccess,
    onFailure,
  }),
  setUserSelectedDistrict: (district: string, onSuccess?: () => void, onFailure?: OnFailure) => ({
    district,
    onSuccess,
    onFailure,
  }),
  getDeliverymodeWithRestoreFulfillment: (
    params?: object,
    onSuccess?: (answer: StockFulfillment) => void,
    onFailure?: OnFailure,
  ) => ({ params, onSuccess, onFailure }),
  getStockFulfillment: (params?: object, onSuccess?: (answer: StockFulfillment) => void, onFailure?: OnFailure) => ({
    params,
    onSuccess,
    onFailure,
  }),
  setSkipStoreCategoriesCheck: (payload: { skip: boolean }) => ({ payload }),

  getTimeslotList: (
    params?: { showError?: boolean },
    onSuccess?: (found?: { date: string; response: unknown }) => void,
    onFailure?: OnFailure,
  ) => ({ params, onSuccess, onFailure }),
  getTimeslotListFailure: (data?: unknown) => ({ data }),
  updateClickCollectTimeslot: (data: {
    ccSelectTimeslot: boolean;
    ccNoValidTime: boolean;
    isSelfPickTimeslotsAvailable: boolean;
    formattedPickupTime?: string;
    pickUpDate?: string;
    pickUpTimeslot?: string;
  }) => ({ data }),
};
