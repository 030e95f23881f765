import { defineActions, mergeHandlers, unchanged } from '../defineActions';

/** What the app shows while it starts. */
export type Stage = 'detecting' | 'guide' | 'offline' | 'apiError' | 'ready' | 'maintenance';

export const INITIAL_STATE = {
  storeActive: false,
  stage: 'detecting' as Stage,
  bottomSheet: { isShowBottomSheet: false, content: undefined, enableDynamicSizing: false },
};

const setters = {
  setStage: (stage: Stage) => ({ stage }),
};

const { creators, types, reducerOf } = defineActions({
  ...setters,
  /** The saved state has been restored, or could not be. */
  startUp: () => ({}),
});
export default creators;
export const StartupTypes = types;

export const reducer = reducerOf(INITIAL_STATE, {
  ...mergeHandlers(setters),
  MEMBER_LEFT: unchanged,
  START_UP: (state) => ({ ...state, storeActive: true }),
});
