import { useSelector } from 'react-redux';
import { IconSet } from '@/components/icons/IconSet';
import { Touchable } from '@/components/kit/Touchable';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { ShareHelpers } from '@/components/share/ShareHelpers';
import { palette } from '@/components/theme';
import { Toast } from '@/components/toast/Toast';
import { EnvConfig } from '@/config/EnvConfig';
import { I18n } from '@/i18n';
import { CartApi } from '@/services/cart/CartApi';
import { getHybrisErrorCode } from '@/services/http/HybrisErrorCodes';
import type { ApiError } from '@/services/http/options';
import AppStore from '@/store/AppStore';
import { userId } from '@/store/base/slice';
import { cartErrorText } from '@/store/cart/addToasts';
import { currentCartId } from '@/store/cart/selectors';
import type { RootState } from '@/store/reducers';
import { accessibleSettings, TestIds, testID } from '@/utils/testIds';

async function shareCart(fromPdp?: boolean) {
  const state = AppStore.getState();
  let shareId: string | undefined;
  try {
    ({ shareId } = await CartApi.createShareList(userId(state), currentCartId(state) ?? ''));
  } catch (error) {
    Toast.show(cartErrorText(getHybrisErrorCode(error as ApiError)), {
      duration: 2000,
      position: Toast.positions.CENTER,
    });
    return;
  }
  if (!shareId) return;
  const link = `${EnvConfig.WEBSITE_K7_URL}/shareList/getShareList/${shareId}`;
  // `onShare` also rejects when the shopper cancels, which needs no message. On iPhones, it may never settle.
  void ShareHelpers.onShare(ShareHelpers.getCartShareText(), 'share', link, fromPdp).catch(() => undefined);
}

/** Lets a member share the cart as a link. */
export default function ShareCartBtn({ fromPdp }: { fromPdp?: boolean }) {
  const isLogin = useSelector(({ base }: RootState) => base.isLogin);
  // Until the cart has a link, nothing shows that it is being shared, and many tap again.
  const shareOnce = useSingleFlight(shareCart);
  if (!isLogin) return null;
  return (
    <Touchable
      {...testID(TestIds.cartHeaderButtonShare)}
      {...accessibleSettings(I18n.t('accessibility_share_cart_button'))}
      visibleSize={24}
      onPress={() => void shareOnce(fromPdp)}
    >
      <IconSet.IShare type="max" color={palette.onDark} />
    </Touchable>
  );
}
