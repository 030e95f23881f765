import AppStore from '../AppStore';

/** Where the shopper is at this moment. A change of it redraws nothing. */
export const useRouteName = () => ({ routeName: AppStore.getState().base.routeName });
/** The last action that was tracked, read the same way. */
export const useActionName = () => ({ actionName: AppStore.getState().base.routeactionTypeName });
