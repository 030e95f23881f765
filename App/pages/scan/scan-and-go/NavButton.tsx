import { StyleSheet } from 'react-native';
import { Image, type ImageProps } from '@/components/kit/image';
import { Touchable, type TouchableProps } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import { TestIds, testID } from '@/utils/testIds';

interface Props extends Pick<TouchableProps, 'accessibilityLabel' | 'children' | 'onPress' | 'style' | 'testID'> {
  source: ImageProps['source'];
  tintColor?: string;
}

/** An icon button in the header. */
export const NavButton = ({ source, tintColor = palette.onDark, style, children, ...props }: Props) => (
  <Touchable
    {...testID(TestIds.btnScanAndGoNavbuttonTouchableOpacity1)}
    {...props}
    visibleSize={ICON_SIZE}
    style={[styles.button, style]}
  >
    <Image source={source} color={tintColor} resizeMode="contain" style={styles.picture} />
    {children}
  </Touchable>
);

const ICON_SIZE = 20;
const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  picture: { width: ICON_SIZE, height: ICON_SIZE },
});
