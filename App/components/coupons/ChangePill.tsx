import { StyleSheet, Text } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';

/** A button that leads from the applied offers to the alternatives. */
export const ChangePill = ({ name = '', onChange }: { name?: string; onChange?: () => void }) => (
  <Touchable
    accessibilityLabel={I18n.t('offers.change', { name })}
    visibleSize={28}
    onPress={onChange}
    style={styles.pill}
  >
    <Text style={styles.change}>{I18n.t('cart$.promotionCodeAutoAppliedChange')}</Text>
  </Touchable>
);

const styles = StyleSheet.create({
  pill: { paddingVertical: 4, paddingHorizontal: 12, borderWidth: 1, borderRadius: 14, borderColor: palette.brand },
  change: { ...textStyles.tag, color: palette.brand },
});
