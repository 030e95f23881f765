/*
 * Draws the card that tells when and where an express order arrives, which store brings it and
 * what it costs. The caller passes in the hours, the quota and the cart, while the fees and the
 * delivery minutes come from the shop's settings through expressSettings. A full quota replaces
 * the time line with a notice; a closed store shows the notice below the time line. Texts carry
 * numbered placeholders, filled by insertIntoText where the value is an element of its own and by
 * plain replacement in the fee line.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { HorizontalMarquee } from '@/components/kit/HorizontalMarquee';
import { Image } from '@/components/kit/image';
import { ShadowCard } from '@/components/kit/ShadowCard';
import { Touchable } from '@/components/kit/Touchable';
import { palette, featureColors, textStyles } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { NavigationService } from '@/navigation/NavigationService';
import { UXCam } from '@/platform/sdk/uxcam';
import type { CartWsDTO } from '@/services/cart/records';
import { getDeliveryMarkerLogo, getDeliveryStoreName, getSingleLineAddressDisplay } from '@/utils/cart/addresses';
import { calculateTotalTime, formatTime, formatTimeToNum, getEarliestDeliveryTime } from '@/utils/express/hours';
import { TestIds, testID } from '@/utils/testIds';
import { expressSettings, type Service } from '../fetchExpressHours';
import { OrderStatusBar, type OrderStatus } from './OrderStatusBar';

/**
 * The hours, isOpening and the delivery days come from Service, so the result of fetchExpressHours
 * can be spread into the dialog.
 */
interface Props extends Service {
  isQuotaFull: boolean;
  /**
   * Undefined until the status has loaded; spreading it then passes no props to OrderStatusBar.
   */
  orderDeliveryStatus?: OrderStatus;
  currentCart: CartWsDTO;
}

/** Inserts the value into the only placeholder of the text. Returns false if there is not exactly one. */
export function insertIntoText(text: string, value: ReactNode) {
  // "By {R1} at your door" splits into two pieces, which end up around the value. A text without
  // the placeholder leaves `after` undefined, and one with two placeholders puts a third piece
  // into `more`; both cases give false, which React renders as nothing.
  const [before, after, ...more] = text.split('{R1}');
  return (
    after !== undefined &&
    !more.length && (
      <>
        {before}
        {value}
        {after}
      </>
    )
  );
}

/**
 * Rendered only while the quota is not full. The scooter stays even if there is no time to tell,
 * because just the text beside it depends on the result.
 */
function TimeLine({ startTime, endTime, isOpening, isQuotaFull, dateSlots }: Omit<Props, 'currentCart'>) {
  // Without the setting, an open store promises no time.
  const minutes = Number(expressSettings().DELIVERY_TIME) || NaN;
  // The text below appears only if this is above 0. NaN fails that comparison too, so a time that
  // can't be computed leaves the line empty instead of showing a broken number.
  const earliest = getEarliestDeliveryTime(startTime, endTime, minutes, isQuotaFull, dateSlots);
  const time = calculateTotalTime(earliest, minutes, isOpening, isQuotaFull, dateSlots);
  const text = I18n.t(`express.home.expanded.dialog.${isOpening ? 'openAt' : 'closeedUntil'}`);
  return (
    <View style={styles.line}>
      <Image source={Images.scooter} style={styles.scooter} />
      <Text {...testID(TestIds.deliveryExpressModeTextHomeQuotaFullTime)} style={styles.time}>
        {earliest > 0 && insertIntoText(text, <Text style={isOpening && styles.open}>{time}</Text>)}
      </Text>
    </View>
  );
}

/**
 * A full quota goes before closed hours: if both hold, only the quota is named, and the test id
 * changes along with the text.
 */
const UnavailableNotice = ({ isQuotaFull }: Pick<Props, 'isQuotaFull'>) => (
  <View style={styles.hindrance}>
    <Text
      {...testID(
        isQuotaFull
          ? TestIds.deliveryExpressModeTextHomeErrorQuotaFull
          : TestIds.deliveryExpressModeTextHomeErrorCloseAlert,
      )}
      style={styles.hindranceText}
    >
      {I18n.t(isQuotaFull ? 'express.homeExceedsDeliveryQuotaPopupTitle' : 'express.home.expanded.dialog.closedAlert')}
    </Text>
  </View>
);

/** The sentence with the fees. */
const FEES = /[^.。]*\{R[12]\}[^.。]*[.。]\s*/g;

/**
 * Fills the four placeholders of the fee text and lets it scroll, since the sentence can be wider
 * than the card.
 */
function FeeLine({ startTime, endTime }: Pick<Props, 'startTime' | 'endTime'>) {
  // Passing the function itself makes React call it for the first render only, so these fees stay
  // the same for as long as the line is mounted.
  const [{ DELIVERY_FEE, DELIVERY_MINIMUM_FEE }] = useState(expressSettings);
  const formatHour = (time: Service['startTime']) => formatTime(formatTimeToNum(time));
  // A selector, because the shop's own text, which names all fees, can load after the page.
  const template = useSelector(() => I18n.t('express.home.expanded.dialog.feeInfo'));
  const hasFees = DELIVERY_FEE && DELIVERY_MINIMUM_FEE;
  // If a fee is missing, whole sentences go, not just their placeholders. "Delivery costs {R1}.
  // Open from {R3} to {R4}." becomes "Open from {R3} to {R4}." A sentence is found by its full
  // stop, Western or Chinese.
  let text = hasFees ? template : template.replace(FEES, '');
  const values = [DELIVERY_FEE, DELIVERY_MINIMUM_FEE, formatHour(startTime), formatHour(endTime)];
  // The position in `values` decides the placeholder: index 0 fills {R1} and index 3, the closing
  // hour, fills {R4}. Each pass replaces the first occurrence only. The replacement is a function
  // because a plain string would have sequences such as "$&" interpreted, and fees may contain a
  // dollar sign.
  for (const [index, value] of values.entries()) text = text.replace(`{R${index + 1}}`, () => String(value ?? ''));
  return (
    <View {...testID(TestIds.deliveryExpressModeViewHomeFeeInfo)} style={styles.fees}>
      <HorizontalMarquee gap={30} duration={12_000} delay={1000}>
        <Text style={textStyles.caption}>{text}</Text>
      </HorizontalMarquee>
    </View>
  );
}

/** The earliest delivery time, the delivery address and the store. */
export function EarliestDeliveryExpandedDialog({ orderDeliveryStatus, currentCart, ...service }: Props) {
  // `service` keeps the quota flag as well, so one spread supplies both TimeLine and FeeLine.
  const { isOpening, isQuotaFull } = service;
  const logo = getDeliveryMarkerLogo(currentCart);
  return (
    <View style={styles.dialog}>
      <OrderStatusBar {...orderDeliveryStatus} />
      <ShadowCard elevation={6} opacity={0.12}>
        <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.facts}>
          {!isQuotaFull && <TimeLine {...service} />}
          {(isQuotaFull || !isOpening) && <UnavailableNotice isQuotaFull={isQuotaFull} />}
          <View style={[styles.line, styles.apart]}>
            <Image source={Images.blueLocation} color={palette.quietText} style={styles.icon} />
            <Text numberOfLines={1} style={styles.fact}>
              {getSingleLineAddressDisplay(currentCart.deliveryAddress) || ' '}
            </Text>
            <Touchable
              {...testID(TestIds.deliveryExpressModeButtonExpressHomeScreen)}
              visibleSize={CHANGE}
              onPress={() => NavigationService.push('SelectAddress', { comeFrom: 'ExpressHomeScreen' })}
              style={styles.change}
            >
              <Text {...testID(TestIds.deliveryExpressModeTextHomeChangeButton)} style={textStyles.tag}>
                {I18n.t('express.home.expanded.dialog.changeBtn')}
              </Text>
            </Touchable>
          </View>
          <View style={[styles.line, styles.apart]}>
            <Image source={Images.icon_cnc_store} color={palette.quietText} style={styles.icon} />
            {!!logo && <Image source={{ uri: logo }} style={styles.icon} />}
            <Text
              {...testID(TestIds.deliveryExpressModeTextDeliveryStoreName)}
              numberOfLines={1}
              style={[styles.fact, styles.store]}
            >
              {getDeliveryStoreName(currentCart) || ' '}
            </Text>
          </View>
        </View>
        <FeeLine {...service} />
      </ShadowCard>
    </View>
  );
}

/**
 * Shared by the button's visibleSize and its height, which have to agree; half of it, 13, rounds
 * the ends completely. It may stand below the component because it is read only when rendering,
 * after the module has been evaluated.
 */
const CHANGE = 26;

const styles = StyleSheet.create({
  dialog: { ...centeredColumn, paddingHorizontal: 10 },
  facts: { paddingHorizontal: 16, paddingVertical: 10 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  apart: { marginTop: 4 },
  scooter: { width: 32, height: 32 },
  time: { ...textStyles.subheading, flex: 1 },
  open: { color: featureColors.express.time },
  hindrance: {
    marginVertical: 4,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 4,
    backgroundColor: featureColors.express.hindrance,
  },
  hindranceText: { ...textStyles.caption, color: palette.alert },
  icon: { width: 16, height: 16 },
  fact: { ...textStyles.body, flex: 1 },
  store: { color: palette.quietText },
  change: {
    height: CHANGE,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: CHANGE / 2,
    backgroundColor: palette.accent,
  },
  fees: {
    flexDirection: 'row',
    paddingHorizontal: 16,
    paddingVertical: 6,
    borderBottomLeftRadius: 12,
    borderBottomRightRadius: 12,
    backgroundColor: palette.page,
  },
});
