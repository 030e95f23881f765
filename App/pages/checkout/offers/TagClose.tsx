import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable, type TouchableProps } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';

interface Props extends Pick<TouchableProps, 'testID'> {
  label: string;
  onRemove: () => void;
}

/** An applied offer, with a button to remove it. */
export const TagClose = ({ label, onRemove, ...test }: Props) => (
  <View style={styles.tag}>
    <Text style={styles.label}>{label}</Text>
    <Touchable
      {...test}
      accessibilityLabel={I18n.t('offers.remove', { name: label })}
      visibleSize={20}
      onPress={onRemove}
    >
      <Image source={Images.promotion_remove} style={styles.icon} />
    </Touchable>
  </View>
);

const styles = StyleSheet.create({
  tag: {
    maxWidth: '100%',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 6,
    paddingLeft: 12,
    paddingRight: 6,
    borderRadius: 16,
    backgroundColor: palette.brandTint,
  },
  label: { ...textStyles.body, flexShrink: 1, color: palette.brand },
  icon: { width: 20, height: 20 },
});
