import { ScrollView, StyleSheet, Text, useWindowDimensions } from 'react-native';
import { useSelector } from 'react-redux';
import { HtmlText } from '@/components/kit/HtmlText';
import { textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { handleDeeplinkJump } from '@/navigation/links/DeepLinkRouter';
import type { RootState } from '@/store/reducers';

const MARGIN = 20;

/** What holds for products that are added to a placed order. */
export function AdditionalTerms() {
  const { width } = useWindowDimensions();
  const terms = useSelector(
    ({ customModuleStore }: RootState) =>
      customModuleStore.staticContent.find(({ key }) => key === 'ADDITIONAL_TNC')?.value,
  );
  return (
    <ScrollView contentContainerStyle={styles.terms}>
      <Text role="heading" style={styles.heading}>
        {I18n.t('additionalOrder.eventDetail')}
      </Text>
      {!!terms && (
        <HtmlText html={terms} width={Math.min(width, COLUMN_WIDTH) - 2 * MARGIN} onLink={handleDeeplinkJump} />
      )}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  terms: { gap: 12, paddingHorizontal: MARGIN, paddingBottom: 20 },
  heading: { ...textStyles.heading, textAlign: 'center' },
});
