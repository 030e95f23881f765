import { Image } from 'expo-image';
import { StyleSheet, Text, View } from 'react-native';
import { textStyles } from '@/components/theme/textStyles';
import { I18n } from '@/i18n';
import { Images } from '@/images';

export const locationReminder = (district = '') => (
  <View style={styles.reminder}>
    <Text style={styles.text}>{I18n.t('notTurnOnGPSWillShow')}</Text>
    <View style={styles.place}>
      <Image accessibilityLabel="" source={Images.blueLocation} style={styles.icon} />
      <Text style={styles.text}>{district}</Text>
    </View>
  </View>
);

const styles = StyleSheet.create({
  reminder: { alignItems: 'center', gap: 8 },
  text: { ...textStyles.body, textAlign: 'center' },
  place: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  icon: { width: 18, height: 18 },
});
