import AppStore from '../AppStore';

/** The current route name, read without subscribing, so that navigating causes no re-render. */
export const useRouteName = () => ({ routeName: AppStore.getState().base.routeName });
/** The last tracked action, read without subscribing too. */
export const useActionName = () => ({ actionName: AppStore.getState().base.routeactionTypeName });
