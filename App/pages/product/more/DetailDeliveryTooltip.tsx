/*
 * Lists delivery methods as cards, each with a name and a tip in HTML. Everything shown comes from
 * the route parameters, so the screen loads nothing itself.
 */
import { useRoute, type RouteProp } from '@react-navigation/native';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { PrimaryHeader } from '@/components/header/PrimaryHeader';
import { DescriptionHtml } from '@/components/product-page/description/DescriptionHtml';
import { palette, textStyles } from '@/components/theme';
import { usePaneWidth } from '@/components/theme/windowLayout';
import type { RouteParams } from '@/navigation/params';
import { textOrEmpty } from './deliveryMethodsOf';

/**
 * The padding on both sides of the HTML: 10 from the list and 15 from the card, twice, makes 50.
 * Change it together with those styles.
 */
const SPACE_BESIDE = 50;
const MAX_WIDTH = 640;

/** Explains the delivery methods of a product, in the editors' words. */
export default function DetailDeliveryTooltip() {
  // The defaults give an empty title and no cards when the route has no parameters.
  const { params: { title = '', contentArr = [] } = {} } = useRoute<RouteProp<RouteParams, 'DetailDeliveryTooltip'>>();
  // The list stops growing at the maximum, so the HTML must too: a pane of 390 gives 340, and one
  // of 1000 gives 590.
  const width = Math.min(usePaneWidth(), MAX_WIDTH) - SPACE_BESIDE;
  return (
    <View style={styles.page}>
      <PrimaryHeader theme="light" title={title} />
      <ScrollView contentContainerStyle={styles.cards}>
        {contentArr.map((method, index) => {
          const name = textOrEmpty(method.displayName);
          const tips = textOrEmpty(method.deliveryTips);
          // A method with neither text would leave an empty card, so it is skipped.
          if (!name && !tips) return null;
          return (
            <View key={method.uid ?? index} style={styles.card}>
              {!!name && (
                <Text role="heading" style={styles.name}>
                  {name}
                </Text>
              )}
              {!!tips && <DescriptionHtml value={`<ul><li>${tips}</li></ul>`} width={width} />}
            </View>
          );
        })}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  cards: {
    width: '100%',
    maxWidth: MAX_WIDTH,
    alignSelf: 'center',
    gap: 20,
    paddingVertical: 20,
    paddingHorizontal: 10,
  },
  card: { minHeight: 70, gap: 8, padding: 15, borderRadius: 8, backgroundColor: palette.card },
  name: textStyles.title,
});
