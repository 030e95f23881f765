import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { useSingleFlight } from '@/components/kit/useSingleFlight';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import { DeviceStore } from '@/platform/storage';
import AppStore from '@/store/AppStore';
import { switchToExpressCart } from '@/store/express/switchToExpressCart';

const openExpressShop = () => void handleModuleLink({ params: { contentType: 'HOMEEXPRESS', mode: 'express' } });

/** Opens the express shop, which from now on skips its introduction. */
export function useOpenExpressShop() {
  const navigation = useAppNavigation();

  const proceed = () => {
    navigation.goBack();
    const addAddress = () =>
      navigation.push('AddressAdd', { isBilling: false, emptyAddress: true, comeFrom: 'ExpressIntroScreen' });
    switchToExpressCart((addresses) => (addresses?.length === 0 ? addAddress() : openExpressShop()), openExpressShop);
  };
  return useSingleFlight(async () => {
    // Awaited, because the entry to the express shop reads it immediately.
    await DeviceStore.setItem('shouldByPassExpressTutorial', 'true');
    if (!navigation.isFocused()) return;
    if (AppStore.getState().base.isLogin) openExpressShop();
    else navigation.navigate('Login', { name: 'ExpressIntroScreen', onSuccess: proceed });
  });
}
