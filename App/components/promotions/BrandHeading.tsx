import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { palette, textStyles } from '@/components/theme';

interface Props {
  name: string;
  nameID?: string;
  logo?: string;
  /** Whether this is the only title of the page. */
  isTitle?: boolean;
  /** Below the name. */
  children?: ReactNode;
}

/** A brand's logo and name, above its products. */
export const BrandHeading = ({ name, nameID, logo, isTitle = false, children }: Props) => (
  <View style={styles.brand}>
    {!!logo && <Image source={{ uri: logo }} resizeMode="contain" style={styles.logo} />}
    <View style={styles.words}>
      <Text role={isTitle ? 'heading' : undefined} testID={nameID} numberOfLines={2} style={textStyles.heading}>
        {name}
      </Text>
      {children}
    </View>
  </View>
);

const styles = StyleSheet.create({
  brand: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  logo: {
    width: 120,
    height: 72,
    borderWidth: 1,
    borderColor: palette.line,
    borderRadius: 8,
    backgroundColor: palette.card,
  },
  words: { flex: 1, gap: 6 },
});
