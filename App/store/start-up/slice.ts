import { defineActions, unchanged } from '../defineActions';

const { creators, types, reducerOf } = defineActions({
  /** The saved state is back: whoever waits for it may go on. */
  startUp: () => ({}),
});
export default creators;
export const StartupTypes = types;

export const INITIAL_STATE = {
  storeActive: false,
  bottomSheet: { isShowBottomSheet: false, content: undefined, enableDynamicSizing: false },
};

export const reducer = reducerOf(INITIAL_STATE, {
  MEMBER_LEFT: unchanged,
  START_UP: (state) => ({ ...state, storeActive: true }),
});
