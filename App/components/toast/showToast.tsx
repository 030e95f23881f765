import { CommonActions, StackActions } from '@react-navigation/core';
import type { ViewStyle } from 'react-native';
import { addOverlay, listOverlays, type Overlay } from '@/components/popup/overlayList';
import { palette, featureColors } from '@/components/theme';
import { NavigationService } from '@/navigation/NavigationService';
import { setToastView, Toast, type RenderedToast, type ToastOptions, type ToastView } from './Toast';
import { ToastContainer } from './ToastContainer';

const paleColor = featureColors.toast.pale;
const LAYOUTS = {
  standard: {
    width: '90%',
    maxWidth: 480,
    minHeight: 56,
    paddingVertical: 8,
    paddingHorizontal: 16,
    borderRadius: 5,
    backgroundColor: palette.dark,
  },
  updated: {
    width: '62%',
    maxWidth: 320,
    minHeight: 55,
    paddingHorizontal: 16,
    borderRadius: 12,
    backgroundColor: paleColor,
  },
  compact: { width: 110, minHeight: 55, paddingHorizontal: 13, borderRadius: 12, backgroundColor: paleColor },
} satisfies Record<string, ViewStyle>;

const dispatchNavigation = (action: Parameters<typeof NavigationService.navigationRef.dispatch>[0]) => {
  const { navigationRef } = NavigationService;
  if (navigationRef.isReady()) navigationRef.dispatch(action);
};

const TO_NOTIFY_ME = ['cartBuyAgainListNotify', 'cartWishListNotify', 'buyItAgainNotify', 'pdpNotifyMe'];
const TO_CART = ['ProductListings', 'buyItAgain', 'wishList', 'cartWishList', 'cartBuyAgainList'];

/** Opens the page that a toast's action leads to. `key` is the toast's subject. */
function openToastTarget(key = '', { isExpress, customAction }: ToastOptions) {
  if (TO_NOTIFY_ME.includes(key)) return dispatchNavigation(CommonActions.navigate('NotifyMe'));
  if (TO_CART.includes(key))
    // The cart switches to the "My cart" tab whenever this value changes.
    return dispatchNavigation(
      CommonActions.navigate(isExpress ? 'ExpressCart' : 'Cart', { shouldSetTabToMyCart: Date.now() }),
    );
  if (key === 'CouponList') return dispatchNavigation(StackActions.push('CouponList'));
  if (key === 'GoBack') return NavigationService.goBack();
  return customAction ? customAction() : dispatchNavigation(CommonActions.navigate('WishList'));
}

/** Keeps toasts off a popup's text, and off the tab bar, which may be needed next. */
function positionOf(position: number = Toast.positions.BOTTOM) {
  if (position === Toast.positions.CENTER && listOverlays().some(({ level }) => level === 'popup'))
    return Toast.positions.TOP;
  const { navigationRef } = NavigationService;
  const { routes, index = 0 } = (navigationRef.isReady() && navigationRef.getRootState()) || { routes: [] };
  const hasTabs = routes[index]?.name === 'Tab';
  return hasTabs && position === Toast.positions.BOTTOM ? Toast.positions.ABOVE_BOTTOMBAR : position;
}

const openToasts = new Set<Overlay>();
/** The toast shown at each place: the next message there replaces it. */
const visibleToasts = new Map<number, Overlay>();
function remove(toast: Overlay) {
  openToasts.delete(toast);
  for (const [position, other] of visibleToasts) if (other === toast) visibleToasts.delete(position);
  toast.remove();
}

const show: ToastView['show'] = (message, options = {}, context = {}, _items, _notify, action, _reserved, ...look) => {
  const [isUpdate = false, isCompact = false] = look;
  const { onShow } = options;
  const position = positionOf(options.position);
  const toast = addOverlay(
    <ToastContainer
      {...options}
      position={position}
      visible
      isNotifyMe
      message={message}
      action={action}
      onAction={() => openToastTarget(context.navigation, options)}
      isCentred={isUpdate || isCompact}
      boxStyle={LAYOUTS[isUpdate ? 'updated' : isCompact ? 'compact' : 'standard']}
      onShow={() => {
        const previousToast = visibleToasts.get(position);
        if (previousToast) remove(previousToast);
        visibleToasts.set(position, toast);
        onShow?.();
      }}
      onFinished={() => remove(toast)}
    />,
    { level: 'notice' },
  );
  openToasts.add(toast);
  return toast;
};

setToastView({
  show,
  hide(handle) {
    for (const toast of openToasts) if (toast === handle) remove(toast);
  },
  hideAll() {
    for (const toast of openToasts) remove(toast);
  },
  place(first) {
    const renderToast = (toast: RenderedToast) => <ToastContainer {...toast} duration={0} />;
    const overlay = addOverlay(renderToast(first), { level: 'notice' });
    return { update: (toast) => overlay.update(renderToast(toast)), remove: () => overlay.remove() };
  },
});
