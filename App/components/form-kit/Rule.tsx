import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { featureColors, textStyles } from '@/components/theme';
import { Images } from '@/images';
import { testID } from '@/utils/testIds';

interface Props {
  id?: string;
  text: string;
  isMet: boolean;
}

/** A rule for a field, and whether it is met. */
export const Rule = ({ id, text, isMet }: Props) => (
  <View
    accessible
    // It is not interactive, so the Tab key skips it.
    tabIndex={-1}
    role="checkbox"
    aria-disabled
    aria-checked={isMet}
    accessibilityLabel={text}
    style={styles.rule}
  >
    <Image source={isMet ? Images.icon_sign_in_password_fill : Images.buttonRadioButtonOff} style={styles.mark} />
    <Text {...testID(id)} style={[styles.text, isMet && styles.met]}>
      {text}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  rule: { flexDirection: 'row', gap: 6, marginTop: 6 },
  mark: { width: 16, height: 16 },
  text: { ...textStyles.caption, flexShrink: 1 },
  met: { color: featureColors.cart.freeDelivery },
});
