import { StyleSheet, useWindowDimensions } from 'react-native';
import { Image } from '@/components/kit/image';
import { scaleByDeviceWidth } from '@/components/theme';
import { Images } from '@/images';

/** The shop front at the top of the window. The home page has a festive version. */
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
