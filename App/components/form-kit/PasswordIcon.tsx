import { StyleSheet } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';

interface Props {
  isHidden: boolean;
  toggle: () => void;
}

/** Shows a password, and hides it again. */
export const PasswordIcon = ({ isHidden, toggle }: Props) => (
  <Touchable
    {...testID(TestIds.commonK7ButtonShowPasswordIcon)}
    accessibilityLabel={I18n.t(isHidden ? 'forms.showPassword' : 'forms.hidePassword')}
    visibleSize={15}
    onPress={toggle}
  >
    <Image source={isHidden ? Images.hiddenPassword : Images.passwordIcon} style={styles.icon} />
  </Touchable>
);

const styles = StyleSheet.create({ icon: { width: 20, height: 15 } });
