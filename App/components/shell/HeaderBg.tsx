import { StyleSheet, useWindowDimensions } from 'react-native';
import { Image } from '@/components/kit/image';
import { scaleByDeviceWidth } from '@/components/theme';
import { Images } from '@/images';

/** The shop front across the top of the window; at home it is dressed up for the festive season. */
export function HeaderBg({ ishome = false }: { ishome?: boolean }) {
  const { width } = useWindowDimensions();
  return (
    <Image
      source={ishome ? Images.lmtCny : Images.lmtBlue}
      contentPosition="top"
      style={[styles.top, { width, height: scaleByDeviceWidth(211, width) }]}
    />
  );
}

const styles = StyleSheet.create({ top: { position: 'absolute', top: 0, left: 0 } });
