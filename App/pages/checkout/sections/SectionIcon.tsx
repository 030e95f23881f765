import { StyleSheet } from 'react-native';
import { Image } from '@/components/kit/image';
import { checkoutImages } from '@/images/checkout';

export const SectionIcon = ({ name }: { name: keyof typeof checkoutImages }) => (
  <Image source={checkoutImages[name]} style={styles.icon} />
);

const styles = StyleSheet.create({ icon: { width: 20, height: 20 } });
