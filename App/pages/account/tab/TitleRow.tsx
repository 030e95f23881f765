import { StyleSheet, Text } from 'react-native';
import { ArrowForWard } from '@/components/icons';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { testID } from '@/utils/testIds';

/** The title of a card, which opens the full list. */
export const TitleRow = ({ children, id, onPress }: { children: string; id: string; onPress: () => void }) => (
  <Touchable {...testID(id)} onPress={onPress} style={styles.row}>
    <Text style={styles.title}>{children}</Text>
    <ArrowForWard thin type="min" color={palette.faded} />
  </Touchable>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 48, paddingHorizontal: 16 },
  title: { ...textStyles.subheading, flex: 1 },
});
