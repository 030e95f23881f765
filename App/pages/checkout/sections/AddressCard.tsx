import { StyleSheet, Text, View } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import type { CartAddress } from '@/services/cart/records';
import { UXCam } from '@/platform/sdk/uxcam';
import { getAddressDisplay } from '@/utils/cart/addresses';

/** An address to read. */
export const AddressCard = ({ address }: { address: CartAddress }) => (
  <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.card}>
    <Text style={styles.name}>{[address.firstName, address.lastName].filter(Boolean).join(' ')}</Text>
    <Text style={styles.lines}>{getAddressDisplay(address, false, false, true)}</Text>
    <Text style={styles.phone}>{address.mobileNumber}</Text>
  </View>
);

const styles = StyleSheet.create({
  card: { gap: 4, paddingBottom: 12 },
  name: textStyles.label,
  lines: { ...textStyles.bodyLarge, color: palette.brand },
  phone: { ...textStyles.body, color: palette.quietText },
});
