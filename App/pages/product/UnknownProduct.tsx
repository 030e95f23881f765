import { Notice } from '@/components/kit/Notice';
import { palette } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';

/** Stands where a product would that the shop does not have, or has no more. */
export const UnknownProduct = ({ leave }: { leave: () => void }) => (
  <Notice
    picture={Images.unavailableProductImageEN}
    title={I18n.t('goodsDetail.unknownProduct')}
    onPress={leave}
    label={I18n.t('goodsDetail.offlineProductGoBack')}
    style={{ backgroundColor: palette.card }}
  />
);
