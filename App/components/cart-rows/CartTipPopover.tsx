import { StyleSheet, Text, View } from 'react-native';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { palette, textStyles } from '@/components/theme';

interface Props {
  visible: boolean;
  content: readonly { id: string; desc: string }[];
  link?: string;
}

/** The terms of promotions, below the button that opens them. */
export const CartTipPopover = ({ visible, content, link }: Props) => (
  <>
    {visible && (
      <View style={styles.place}>
        <View style={styles.tip} />
        <ShadowCard style={styles.card}>
          {content.map(({ id, desc }) => (
            <Text key={id} style={styles.text}>
              {desc}
            </Text>
          ))}
        </ShadowCard>
      </View>
    )}
    {!!link && <Text style={styles.text}>{link}</Text>}
  </>
);

const styles = StyleSheet.create({
  place: { paddingTop: 6 },
  tip: {
    position: 'absolute',
    top: 1,
    right: 6,
    width: 10,
    height: 10,
    transform: [{ rotate: '45deg' }],
    backgroundColor: palette.fill,
  },
  card: { padding: 8, borderRadius: 8, backgroundColor: palette.fill },
  text: { ...textStyles.finePrint, lineHeight: 20 },
});
