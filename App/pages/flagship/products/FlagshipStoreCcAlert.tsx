/*
 * Shows a notice with a single button, which opens the page for changing the delivery method.
 */
import { Notice } from '@/components/kit/Notice';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds } from '@/utils/testIds';

/** Says that the store offers home delivery only. */
export function FlagshipStoreCcAlert() {
  // The button passes comeFrom, so the Delivery page is told that it was opened from here. Whether
  // the notice applies is for the parent to decide, as nothing is checked here.
  const navigation = useAppNavigation();
  return (
    <Notice
      image={Images.expressEgg}
      title={I18n.t('flagshipStore.homeDeliveryOnlyTitle')}
      text={I18n.t('flagshipStore.homeDeliveryOnlyDescri')}
      label={I18n.t('flagshipStore.changeDeliveryMethod')}
      onPress={() => navigation.singlePush('Delivery', { comeFrom: 'FlagshipStore' })}
      ids={{ button: TestIds.btnFlagshipstoreComponentsFlagshipstoreccalertTouchableOpacity1 }}
    />
  );
}
