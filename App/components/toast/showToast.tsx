import { CommonActions, StackActions } from '@react-navigation/core';
import type { ViewStyle } from 'react-native';
import { addOverlay, listOverlays, type Overlay } from '@/components/popup/overlayList';
import { palette, featureColors } from '@/components/theme';
import { NavigationService } from '@/navigation/NavigationService';
import { setToastView, Toast, type RenderedToast, type ToastOptions, type ToastView } from './Toast';
import { ToastContainer } from './ToastContainer';

const pale = featureColors.toast.pale;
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
    backgroundColor: pale,
  },
  compact: { width: 110, minHeight: 55, paddingHorizontal: 13, borderRadius: 12, backgroundColor: pale },
} satisfies Record<string, ViewStyle>;

const go = (action: Parameters<typeof NavigationService.navigationRef.dispatch>[0]) => {
  const { navigationRef } = NavigationService;
  if (navigationRef.isReady()) navigationRef.dispatch(action);
};

const TO_NOTIFY_ME = ['cartBuyAgainListNotify', 'cartWishListNotify', 'buyItAgainNotify', 'pdpNotifyMe'];
const TO_CART = ['ProductListings', 'buyItAgain', 'wishList', 'cartWishList', 'cartBuyAgainList'];

/** Opens the page that a toast's action leads to. `key` is the toast's subject. */
function follow(key = '', { isExpress, customAction }: ToastOptions) {
  if (TO_NOTIFY_ME.includes(key)) return go(CommonActions.navigate('NotifyMe'));
  if (TO_CART.includes(key))
    // The cart switches to the "My cart" tab whenever this value changes.
    return go(CommonActions.navigate(isExpress ? 'ExpressCart' : 'Cart', { shouldSetTabToMyCart: Date.now() }));
  if (key === 'CouponList') return go(StackActions.push('CouponList'));
  if (key === 'GoBack') return NavigationService.goBack();
  return customAction ? customAction() : go(CommonActions.navigate('WishList'));
}

/** Keeps toasts off a popup's text, and off the tab bar, which may be needed next. */
function placeOf(position: number = Toast.positions.BOTTOM) {
  if (position === Toast.positions.CENTER && listOverlays().some(({ level }) => level === 'popup'))
    return Toast.positions.TOP;
  const { navigationRef } = NavigationService;
  const { routes, index = 0 } = (navigationRef.isReady() && navigationRef.getRootState()) || { routes: [] };
  const hasTabs = routes[index]?.name === 'Tab';
  return hasTabs && position === Toast.positions.BOTTOM ? Toast.positions.ABOVE_BOTTOMBAR : position;
}

const shown = new Set<Overlay>();
/** The toast shown at each place: the next message there replaces it. */
const inSight = new Map<number, Overlay>();
function remove(toast: Overlay) {
  shown.delete(toast);
  for (const [place, other] of inSight) if (other === toast) inSight.delete(place);
  toast.remove();
}

const show: ToastView['show'] = (message, options = {}, context = {}, _items, _notify, action, _reserved, ...look) => {
  const [isUpdate = false, isCompact = false] = look;
  const { onShow } = options;
  const position = placeOf(options.position);
  const toast = addOverlay(
    <ToastContainer
      {...options}
      position={position}
      visible
      isNotifyMe
      message={message}
      action={action}
      onAction={() => follow(context.navigation, options)}
      isCentred={isUpdate || isCompact}
      boxStyle={LAYOUTS[isUpdate ? 'updated' : isCompact ? 'compact' : 'standard']}
      onShow={() => {
        const covered = inSight.get(position);
        if (covered) remove(covered);
        inSight.set(position, toast);
        onShow?.();
      }}
      onGone={() => remove(toast)}
    />,
    { level: 'notice' },
  );
  shown.add(toast);
  return toast;
};

setToastView({
  show,
  hide(handle) {
    for (const toast of shown) if (toast === handle) remove(toast);
  },
  hideAll() {
    for (const toast of shown) remove(toast);
  },
  place(first) {
    const draw = (toast: RenderedToast) => <ToastContainer {...toast} duration={0} />;
    const overlay = addOverlay(draw(first), { level: 'notice' });
    return { update: (toast) => overlay.update(draw(toast)), remove: () => overlay.remove() };
  },
});
