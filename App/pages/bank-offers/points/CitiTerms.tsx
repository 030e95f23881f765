/*
 * Shows a sentence in which one phrase opens the terms in a sheet. `TermsSentence` looks up the
 * terms, owns the open state and passes both to `CitiTerms`, which can also be used alone with its
 * own content. Closing goes the other way, through `onCancel`.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useStaticContent } from '@/components/home/useStaticContent';
import { HtmlText } from '@/components/kit/HtmlText';
import { HyperText } from '@/components/kit/HyperText';
import { ConfirmActionSheet } from '@/components/popup/sheet/ConfirmActionSheet';
import { palette, textStyles } from '@/components/theme';
import { COLUMN_WIDTH } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { smallPrintStyle } from '../bankPageStyles';

function Terms({ html }: { html: string }) {
  // The HTML gets an explicit width: the window, capped at the column width, less the padding on
  // both sides. A window of 390 within that cap leaves 390 - 2 * 20 = 350.
  const { width } = useWindowDimensions();
  return (
    <View style={styles.content}>
      <Text role="heading" style={styles.title}>
        {I18n.t('mySetting.termsConditions')}
      </Text>
      <ScrollView style={styles.terms}>
        <HtmlText html={html} width={Math.min(width, COLUMN_WIDTH) - 2 * PADDING} />
      </ScrollView>
    </View>
  );
}

interface SheetProps {
  show: boolean;
  /** As HTML. */
  content: string;
  /**
   * Called when the sheet closes itself and when its background is tapped, as it has no button.
   * The parent must then set `show` to false.
   */
  onCancel: () => void;
}
export const CitiTerms = ({ show, content, onCancel }: SheetProps) => (
  <ConfirmActionSheet show={show} showButton={false} setShow={onCancel} backgroundOnPress={onCancel}>
    <Terms html={content} />
  </ConfirmActionSheet>
);

const KEY = 'CITI_POINT_REDEEM_TNC';

/** A sentence with a link to the terms, which works once they have loaded. */
export function TermsSentence({ name }: { name: 'citiIntro' | 'pointRedeem' }) {
  const [isOpen, setOpen] = useState(false);
  // Missing content becomes an empty string, which leaves the link below without a press handler,
  // so it can't open an empty sheet.
  const html = String(useStaticContent(KEY).find(({ key }) => key === KEY)?.value ?? '');
  // `{R1}` is the placeholder in the translated sentence that this linked phrase replaces.
  const texts = {
    text: I18n.t(`citiPoint.${name}_tncHighlightedText`),
    replaceWith: '{R1}',
    style: styles.link,
    onPress: html ? () => setOpen(true) : undefined,
  };
  return (
    <>
      <Text style={smallPrintStyle}>
        <HyperText text={I18n.t(`citiPoint.${name}_tncText`)} hyperTextItems={[texts]} />
      </Text>
      <CitiTerms show={isOpen} content={html} onCancel={() => setOpen(false)} />
    </>
  );
}

/**
 * Used by both the style and the width calculation, which must agree or the terms would not fit
 * their container.
 */
const PADDING = 20;
const styles = StyleSheet.create({
  content: { flexShrink: 1, paddingHorizontal: PADDING, paddingBottom: 20 },
  title: { ...textStyles.heading, marginBottom: 12, textAlign: 'center' },
  terms: { flexShrink: 1, minHeight: 160 },
  link: { color: palette.brand, textDecorationLine: 'underline' },
});
