/*
 * Turns the status of an order into a vertical timeline in which only the current step is
 * explained. First a list of steps is built from the kind of delivery and the status, then the
 * stage picks the index of the current one, and comparing indexes gives each row its state, icon
 * and line. The position in the list therefore carries meaning: whatever stands before the current
 * step is drawn as done. Links and extra content travel with the steps as data, so the drawing
 * code doesn't need to know what they do.
 */
import { Fragment, useEffect, useState, type ReactNode } from 'react';
import { Linking, StyleSheet, Text, View } from 'react-native';
import { FAEventLogger } from '@/analytics/events/FAEventLogger';
import { Image, type ImageProps } from '@/components/kit/image';
import { palette, featureColors, textStyles } from '@/components/theme';
import { CustomWebView } from '@/components/web-view/CustomWebView';
import { isAllowedUrl } from '@/components/web-view/isAllowedUrl';
import { FeatureFlags } from '@/config/FeatureFlags';
import { I18n, type TextKey } from '@/i18n';
import { Images } from '@/images';
import { handleModuleLink } from '@/navigation/links/DeepLinkRouter';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { Order } from '@/services/orders/records';
import { isCC, isExpressMode } from '@/utils/cart/modes';
import { formatShopTime } from '@/utils/dates/clock';
import { ProperStatus } from '@/utils/orders/OrderStatusModel';
import { DeliveryReview } from './DeliveryReview';
import { deliveryStageOf } from './stages';

/**
 * Describes a step independently of progress; whether it is done, current or pending is added
 * later in `Row`.
 */
interface Step {
  title: TextKey;
  /** Shown while the order is at this step; {R1} is replaced by the link. */
  desc?: TextKey;
  /**
   * Not shown while the step is pending, even if the order already has a value for it.
   */
  date?: string;
  /** Icon of a pending step. The first step and cancellations are never pending. */
  pending?: ImageProps['source'];
  /**
   * Gives the step the cancel icon while it is the current one; a done step keeps the done icon.
   */
  isOver?: boolean;
  /**
   * Drawn inside the text of `desc`, so a step without `desc` shows no link.
   */
  onClickString?: TextKey;
  onClick?: () => void;
  /**
   * Shown only at the current step, below the explanation.
   */
  moreContent?: ReactNode;
}
interface Row extends Step {
  /**
   * 'selected' means done and 'selecting' means current.
   */
  selectStatus: 'selected' | 'selecting' | 'pending';
  showDash: boolean;
}

/** The delivery company's map with the position of the van. Pages that the shop does not allow are left out. */
function TrackingMap({ address }: { address: string }) {
  // Starts as false, so the web view is not mounted, and loads nothing, before the check has
  // answered.
  const [isAllowed, setIsAllowed] = useState(false);
  // `void` makes the effect return undefined. React would otherwise take the returned promise for
  // a clean-up function.
  useEffect(() => void isAllowedUrl(address).then(setIsAllowed), [address]);
  return (
    isAllowed && (
      <View style={styles.map}>
        {/* Without `nestedScrollEnabled`, dragging the map up or down scrolls the page on Android. */}
        <CustomWebView source={{ uri: address }} accessibilityLabel={I18n.t('order.map')} nestedScrollEnabled />
      </View>
    )
  );
}

function openEnquiry({ displayCode }: Order) {
  FAEventLogger.sentExpressContactCs();
  NavigationService.push('EnquireForm', { trimmedCode: displayCode });
}
function openNoShowNotes() {
  // The address of the notes comes from the message catalogue. If it is empty, pressing the link
  // does nothing.
  const value = MessageCatalog.getMessage('order.pickupNoShowNotesRedirectPageUrl');
  const title = I18n.t('order.pickupNoShowNotesRedirectPageTitle');
  if (value)
    handleModuleLink({
      params: { value, contentType: 'INAPPURL', isHideCart: true },
      title: { en: title, zt: title, zh: title },
    });
}

/** Opens the chat's app or site, and the same page in this app for when the shopper comes back. */
function openChat(source: string) {
  FAEventLogger.sentExpressContactCs();
  // `openURL` rejects when the address can't be opened. That is ignored, and the page inside the
  // app is still tried below.
  Linking.openURL(source).catch(() => undefined);
  const title = I18n.t('express.aboutExpressOrder');
  const show = ifStillOnScreen(() => NavigationService.navigate('Webview', { source, title, isMapView: true }));
  // A page that the shop does not allow would lead home instead.
  void isAllowedUrl(source).then((isAllowed) => isAllowed && show());
}
function openContactDetails() {
  FAEventLogger.sentExpressContactCs();
  NavigationService.push('ContactUs');
}
/** Orders are cancelled by phone. Express orders arrive soon, so the shop may offer a chat about them. */
function contactAction(order: Order): Pick<Step, 'onClickString' | 'onClick'> {
  // False for orders that are not express and empty when the shop has set no address; both lead to
  // the contact page.
  const address = isExpressMode(order) && MessageCatalog.getMessage('WHATSAPP_URL');
  if (address) return { onClickString: 'order.chat', onClick: () => openChat(address) };
  return { onClickString: 'mySetting.contactUs', onClick: openContactDetails };
}

/** All steps of an order, up to its completion or cancellation. */
function stepsOf(order: Order, review: ReactNode): Step[] {
  const { properStatus, created, extractTime, cancelledDate, completeDate, orderTrackingInfo } = order;
  const isOver = deliveryStageOf(properStatus) === 'over';
  // Kept apart from `isOver`, because a no-show has a list of steps of its own.
  const isNoShow = properStatus === ProperStatus.NoShow;
  // `as const` keeps the text key a literal type; widened to string it would not fit `TextKey`.
  const enquiry = { onClickString: 'order.pickupCancelNotesBtn', onClick: () => openEnquiry(order) } as const;
  // The base for all three endings without a delivery. Home delivery overrides the title, and a
  // no-show overrides the text and the link; these overrides must come after the spread to take
  // effect.
  const cancelled: Step = {
    title: 'order.pickupCancelTitleLabel',
    desc: 'order.pickupCancelNotesLabel',
    ...enquiry,
    date: cancelledDate,
    isOver,
  };
  if (!isCC(order)) {
    const contact = contactAction(order);
    const processing: Step = {
      title: 'order.deliveryStatus0',
      desc: 'order.processingNotes',
      ...contact,
      date: extractTime ?? created,
    };
    // A cancelled home delivery has two steps, so the cancellation is last and becomes the current
    // one. The delivering step is left out, as it would otherwise be drawn as done.
    if (isOver) return [processing, { ...cancelled, title: 'order.deliveryStatus5' }];
    const map = orderTrackingInfo?.mapURL;
    // The delivering step must stay at index 1, which is where the stage 'underWay' points. The
    // map appears only while that step is current and the order has an address for it.
    return [
      processing,
      {
        title: 'order.deliveryStatus3',
        desc: 'order.deliveringNotes',
        ...contact,
        date: order.shippedDate,
        pending: Images.orderStepDelivering,
        moreContent: map && <TrackingMap address={map} />,
      },
      {
        title: 'order.deliveryStatus4',
        desc: 'order.deliveredNotes',
        // Something may be broken or missing. The enquiry can have photos.
        ...enquiry,
        date: order.deliveryConfirmDate ?? completeDate,
        moreContent: review,
        pending: Images.orderStepCollected,
      },
    ];
  }
  // Has no pending icon, because the current index is never below 0 and so the first step can't be
  // pending.
  const preparing: Step = {
    title: 'order.pickupPreparingTitleLabel',
    desc: 'order.pickupPreparingNotesLabel',
    date: extractTime ?? created,
  };
  const ready: Step = {
    title: 'order.pickupReadyTitleLabel',
    desc: FeatureFlags.enableCCSLayout() ? 'ccs.order.pickupReadyNotesLabel' : 'order.pickupReadyNotesLabel',
    date: order.readyForPickUpDate ?? order.arrivalDate,
    pending: Images.orderStepReady,
  };
  // Tested before `isOver` so that a no-show keeps its ready step, giving three steps where a
  // plain cancellation has two.
  if (isNoShow)
    return [
      preparing,
      ready,
      {
        ...cancelled,
        desc: 'order.pickupNoShowNotesLabel',
        onClickString: 'order.pickupNoShowNotesLabelBtn',
        onClick: openNoShowNotes,
      },
    ];
  if (isOver) return [preparing, cancelled];
  // As with home delivery, index 1 is the step under way and the last one is the completion, which
  // carries the review.
  return [
    preparing,
    ready,
    {
      title: 'order.pickupPickedTitleLabel',
      desc: 'order.pickupPickedNotesLabel',
      date: order.pickedUpDate ?? completeDate,
      moreContent: review,
      pending: Images.orderStepCollected,
    },
  ];
}

/**
 * The state is tested first, so the step's own icon counts only while it is pending.
 */
function iconOf({ selectStatus, isOver, pending }: Row) {
  if (selectStatus === 'selected') return Images.orderStepDone;
  if (selectStatus === 'pending') return pending;
  return isOver ? Images.cancelIconV2 : Images.orderUnderWay;
}

function Explanation({ desc, onClickString, onClick, moreContent }: Row) {
  // A text 'Please {R1} now' splits into 'Please ' and ' now' with the link between them. Without
  // the marker the link follows the text. An empty first part leaves out the whole paragraph, link
  // included, so a text must not begin with the marker.
  const [before, after = ''] = desc ? I18n.t(desc).split('{R1}') : [''];
  return (
    <>
      {!!before && (
        <Text style={styles.text}>
          {before}
          {onClickString && (
            <Text role="link" onPress={onClick} style={styles.link}>
              {I18n.t(onClickString)}
            </Text>
          )}
          {after}
        </Text>
      )}
      {moreContent}
    </>
  );
}

const renderIconTextRowDisplay = (row: Row) => {
  const { title, date, selectStatus, showDash, moreContent } = row;
  const isCurrent = selectStatus === 'selecting';
  return (
    <View style={styles.row}>
      <View style={styles.side}>
        <Image source={iconOf(row)} style={styles.icon} />
        {showDash && (
          <View
            style={[
              styles.dash,
              selectStatus === 'selected' && styles.solid,
              isCurrent && !!moreContent && styles.long,
            ]}
          />
        )}
      </View>
      <View style={[styles.main, showDash && styles.apart]}>
        <Text
          aria-current={isCurrent ? 'step' : undefined}
          style={[styles.title, isCurrent && styles.current, selectStatus === 'pending' && styles.pending]}
        >
          {I18n.t(title)}
        </Text>
        {selectStatus !== 'pending' && !!date && (
          <Text style={styles.date}>{formatShopTime(date, 'YYYY/MM/DD HH:mm')}</Text>
        )}
        {isCurrent && <Explanation {...row} />}
      </View>
    </View>
  );
};

/**
 * With three steps and `current` 1, the rows become selected, selecting and pending.
 */
function statusOf(step: number, current: number) {
  if (step === current) return 'selecting';
  return step < current ? 'selected' : 'pending';
}

/** The steps of an order's delivery, with details of the current one. */
export function DeliveryTracking({ order }: { order: Order }) {
  // This only creates the element. `DeliveryReview` is mounted, with its store reads and its
  // request, only if the step that holds it is drawn as the current one.
  const steps = stepsOf(order, <DeliveryReview order={order} />);
  const stage = deliveryStageOf(order.properStatus);
  // Any stage other than 'preparing' and 'underWay' points to the last step: index 2 of three for
  // a completed order, index 1 of two for a cancelled one.
  const laterStep = stage === 'underWay' ? 1 : steps.length - 1;
  const current = stage === 'preparing' ? 0 : laterStep;
  // Titles serve as keys, so two steps of one list must not share a title.
  return (
    <View>
      {steps.map((step, index) => (
        <Fragment key={step.title}>
          {renderIconTextRowDisplay({
            ...step,
            selectStatus: statusOf(index, current),
            showDash: index < steps.length - 1,
          })}
        </Fragment>
      ))}
    </View>
  );
}

/**
 * Also the line height of the titles, so that the first line of a title is level with its icon.
 */
const ICON = 24;
/**
 * The line is a view of no width that shows only its border and stretches to the height of the
 * row. The space between steps is padding inside the row, not a margin, so the line runs through
 * it to the next icon.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12 },
  side: { width: ICON, alignItems: 'center' },
  icon: { width: ICON, height: ICON },
  dash: { flex: 1, width: 0, borderWidth: 1, borderStyle: 'dashed', borderColor: palette.disabled },
  solid: { borderStyle: 'solid', borderColor: featureColors.orderStatus.done },
  long: { minHeight: 200 },
  main: { flex: 1, gap: 4 },
  apart: { paddingBottom: 20 },
  title: { ...textStyles.label, lineHeight: ICON },
  current: { color: palette.brand },
  pending: { color: palette.quietText },
  date: textStyles.caption,
  text: textStyles.body,
  link: { color: palette.brand, textDecorationLine: 'underline' },
  map: { height: 150, overflow: 'hidden', borderRadius: 8, backgroundColor: palette.fill },
});
