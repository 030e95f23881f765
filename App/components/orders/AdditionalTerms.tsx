import { ScrollView, StyleSheet, Text, useWindowDimensions } from 'react-native';
import { useStaticContent } from '@/components/home/useStaticContent';
import { HtmlText } from '@/components/kit/HtmlText';
import { palette, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';

const TERMS = 'ADDITIONAL_TNC';
const MARGIN = 20;

/** A note with a link to the terms. */
export const AdditionalTermsNote = ({ open }: { open: () => void }) => (
  <Text style={textStyles.caption}>
    {I18n.t('additionalOrder.tnc')}
    <Text role="link" onPress={open} style={styles.link}>
      {I18n.t('additionalOrder.tncClickable')}
    </Text>
    {I18n.t('additionalOrder.tnc2')}
  </Text>
);

/** The terms for products that are added to a placed order. */
export function AdditionalTerms() {
  const { width } = useWindowDimensions();
  const terms = useStaticContent(TERMS).find(({ key }) => key === TERMS)?.value;
  return (
    <ScrollView contentContainerStyle={styles.terms}>
      <Text role="heading" style={styles.heading}>
        {I18n.t('additionalOrder.eventDetail')}
      </Text>
      {!!terms && <HtmlText html={terms} width={Math.min(width, COLUMN_WIDTH) - 2 * MARGIN} />}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  terms: { gap: 12, paddingHorizontal: MARGIN, paddingBottom: 20 },
  heading: { ...textStyles.heading, textAlign: 'center' },
  link: { color: palette.brand, textDecorationLine: 'underline' },
});
