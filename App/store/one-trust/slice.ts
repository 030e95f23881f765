import { defineActions, unchanged } from '../defineActions';

export interface OneTrustState {
  /** The third-party SDKs that the shopper has consented to, by their IDs in the consent service. */
  availableSdkIds: readonly string[];
}

const { creators, types, reducerOf } = defineActions({
  addAvailableSdkId: (id: string) => ({ id }),
  removeAvailableSdkId: (id: string) => ({ id }),
  setAvailableSdkIds: (ids: readonly string[]) => ({ ids }),
});
export default creators;
export const OneTrustTypes = types;

export const INITIAL_STATE: OneTrustState = { availableSdkIds: [] };

export const reducer = reducerOf(INITIAL_STATE, {
  // Consent is stored for the device, not for the member.
  MEMBER_LEFT: unchanged,
  ADD_AVAILABLE_SDK_ID: ({ availableSdkIds }, { id }) => ({ availableSdkIds: [...availableSdkIds, id] }),
  REMOVE_AVAILABLE_SDK_ID: ({ availableSdkIds }, { id }) => ({
    availableSdkIds: availableSdkIds.filter((one) => one !== id),
  }),
  SET_AVAILABLE_SDK_IDS: (_, { ids }) => ({ availableSdkIds: ids }),
});
