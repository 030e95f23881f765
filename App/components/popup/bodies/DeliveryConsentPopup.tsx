import { useState } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { Image } from '@/components/kit/image/Image';
import { Touchable } from '@/components/kit/Touchable';
import { font, palette, scaleByDeviceWidth, textStyles } from '@/components/theme';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';
import type { HidePopup } from '../Popup';
import { PopupStyles } from '../PopupStyles';
import { HalfBtn } from './HalfBtn';

export interface DeliveryConsentOptions {
  /** `consent` is whether the shopper takes part in the survey. */
  onOk: (hidden: HidePopup, consent: boolean) => void;
  onCancel?: (hidden: HidePopup, consent: false) => void;
}

const WIDTH = 304;

/** Thanks the shopper for a delivery review, and invites them to a short survey. */
export function DeliveryConsentPopup({ onOk, onCancel, hidden }: DeliveryConsentOptions & { hidden: HidePopup }) {
  const { width } = useWindowDimensions();
  const asksAtOnce = FeatureFlags.enableCustomerFeedback();
  return (
    <View
      {...testID(TestIds.viewOrderDeliveryConsentView)}
      style={[styles.card, { width: asksAtOnce ? WIDTH : scaleByDeviceWidth(WIDTH, width) }]}
    >
      <Text numberOfLines={2} style={[PopupStyles.title, styles.title]}>
        {I18n.t('delivery_consent_title')}
      </Text>
      <Text style={styles.text}>{I18n.t('delivery_consent_thank_you')}</Text>
      <Text style={styles.text}>{renderEmphasis(I18n.t('delivery_consent_body_content'))}</Text>
      {asksAtOnce ? (
        <View style={[PopupStyles.btnBox, styles.buttons]}>
          <HalfBtn
            type="cancel"
            title={I18n.t('delivery_consent_cancel')}
            btnStyle={styles.half}
            onPress={() => onCancel?.(hidden, false)}
          />
          <HalfBtn
            type="ok"
            title={I18n.t('delivery_consent_confirm')}
            btnStyle={styles.half}
            onPress={() => onOk(hidden, true)}
          />
        </View>
      ) : (
        <TickAndConfirm onConfirm={(ticked) => onOk(hidden, ticked)} />
      )}
    </View>
  );
}

/** Emphasises the text between two "{R1}" markers. */
const renderEmphasis = (text: string) =>
  text.split(/\{R1\}(.*?)\{R1\}/s).map((part, index) =>
    index % 2 ? (
      <Text key={index} allowFontScaling={false} style={styles.emphasis}>
        {part}
      </Text>
    ) : (
      part
    ),
  );

function TickAndConfirm({ onConfirm }: { onConfirm: (ticked: boolean) => void }) {
  const [isTicked, setIsTicked] = useState(false);
  return (
    <>
      <Text style={[styles.text, styles.survey]}>{I18n.t('delivery_consent_survey')}</Text>
      <Touchable role="checkbox" aria-checked={isTicked} onPress={() => setIsTicked(!isTicked)} style={styles.tickRow}>
        <Image source={isTicked ? Images.delivery_review_click : Images.delivery_review_unClick} style={styles.tick} />
        <Text style={styles.participate}>{I18n.t('delivery_consent_participate')}</Text>
      </Touchable>
      <Touchable onPress={() => onConfirm(isTicked)} style={styles.confirm}>
        <Text style={styles.confirmLabel}>{I18n.t('delivery_consent_confirm')}</Text>
      </Touchable>
    </>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 32, backgroundColor: palette.card },
  title: { marginVertical: 24 },
  text: { ...PopupStyles.modalContent, marginHorizontal: 20, marginBottom: 8 },
  emphasis: { ...textStyles.bright, color: palette.active },
  survey: textStyles.caption,
  buttons: { marginTop: 16 },
  half: { height: 50 },
  tickRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, minHeight: 44, margin: 8 },
  tick: { width: 24, height: 24 },
  participate: { ...textStyles.body, flexShrink: 1 },
  confirm: {
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 32,
    backgroundColor: palette.brand,
  },
  confirmLabel: { ...textStyles.button, ...font('Roboto-Bold') },
});
