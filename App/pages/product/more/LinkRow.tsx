import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import { accessibleSettings, testID } from '@/utils/testIds';

interface Props {
  title: string;
  /** Test IDs of the title and the row. */
  titleID?: string;
  id: string;
  /** The row's label for screen readers. */
  label: string;
  onPress: () => void;
  children?: ReactNode;
}

/** A row of the product's page that links to another page. */
export const LinkRow = ({ title, titleID, id, label, onPress, children }: Props) => (
  <Touchable {...testID(id)} {...accessibleSettings(label)} role="link" onPress={onPress} style={styles.row}>
    <Text {...testID(titleID)} style={styles.title}>
      {title}
    </Text>
    {children}
    <View style={styles.end}>
      <Image source={Images.arrowRight} color={palette.text} resizeMode="contain" style={styles.arrow} />
    </View>
  </Touchable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, height: 70, paddingHorizontal: 15 },
  title: { ...textStyles.subheading, flex: 1 },
  end: { width: 16 },
  arrow: { width: 16, height: 17 },
});
