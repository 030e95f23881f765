import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { testID } from '@/utils/testIds';

interface Props {
  id: string;
  isOn: boolean;
  change: (isOn: boolean) => void;
}

export const TorchButton = ({ id, isOn, change }: Props) => (
  <Touchable
    {...testID(id)}
    role="switch"
    aria-checked={isOn}
    accessibilityLabel={I18n.t('scan.torch')}
    onPress={() => change(!isOn)}
  >
    <Image source={isOn ? Images.flash_select2 : Images.flash2} style={{ width: 56, height: 56 }} />
  </Touchable>
);
