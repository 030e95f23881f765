import { Text } from 'react-native';
import { I18n } from '@/i18n';
import { NavigationService } from '@/navigation/NavigationService';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import { backToStandardMode } from '@/store/express/backToStandardMode';
import { OUTSIDE_HOURS, TODAY_FULL, TWO_DAYS_FULL } from '@/utils/cart/refusalCodes';
import { formatShortTime } from '@/utils/express/hours';
import { TestIds, testID } from '@/utils/testIds';
import { Popup, type PopupHandle } from './Popup';
import { PopupStyles } from './PopupStyles';

interface ConfirmModal {
  title?: string;
  content?: string;
  /** Text with nested elements, such as a link. Replaces `content`. */
  complexMessage?: React.ReactNode;
  okText?: string;
  cancelText?: string;
  callback?: () => void;
  onCancel?: () => void;
  /** Called if there will be no answer, for example because a link has opened another screen. */
  onDismissed?: () => void;
  animationType?: 'fade';
}

/** The popup is created closed: the caller has to show it. */
export const getExpressDeliveryConfirmModal = ({
  content,
  complexMessage,
  cancelText = '',
  callback,
  onCancel,
  ...options
}: ConfirmModal) =>
  Popup.ExpressConfirm({
    animationType: 'fade',
    ...options,
    content: complexMessage ? <Text style={PopupStyles.content}>{complexMessage}</Text> : content,
    cancelText,
    isExpressDelivery: true,
    onOk(hidden) {
      hidden();
      callback?.();
    },
    onCancel(hidden) {
      hidden();
      onCancel?.();
    },
  });

const openPopups = new Map<string, PopupHandle | undefined>();
/** The service is checked repeatedly by a timer, so a popup is not opened again while the same one is still open. */
function showOnce(subject: string, options: ConfirmModal) {
  if (openPopups.get(subject)?.isOpen?.()) return options.onDismissed?.();
  const popup = getExpressDeliveryConfirmModal(options);
  openPopups.set(subject, popup);
  return popup?.show();
}

const catalogTexts = (code: string) => ({
  title: MessageCatalog.getErrorHeading(code, true),
  content: MessageCatalog.getErrorMessage(code, true),
  okText: MessageCatalog.getErrorButtonText(code, true),
});

type Choice = Pick<ConfirmModal, 'okText' | 'cancelText' | 'callback' | 'onCancel' | 'onDismissed'>;

export const showExceedsTodayLimitPopup = ({ okText, ...choice }: Choice = {}) => {
  const texts = catalogTexts(TODAY_FULL);
  showOnce(TODAY_FULL, { ...texts, ...choice, okText: okText || texts.okText });
};
export const showExceedsTodayLimitPopupAtHomePage = ({ okText, ...choice }: Choice = {}) =>
  showOnce(TODAY_FULL, {
    title: I18n.t('express.homeExceedsTodayLimitPopupTitle'),
    content: I18n.t('express.homeExceedsTodayLimitPopupMessage'),
    okText: okText || I18n.t('express.homeExceedsTodayLimitPopUpActionText'),
    ...choice,
  });

/** A message with a link below it, which closes the popup first. */
const withLink = (subject: string, message: string, link: string, onLinkPress: () => void, id?: string) => (
  <Text>
    {message}
    {'\n'}
    <Text
      {...testID(id)}
      role="link"
      onPress={() => openPopups.get(subject)?.hidden(onLinkPress)}
      style={PopupStyles.popupFallbackAction}
    >
      {link}
    </Text>
  </Text>
);

const changeAddress = () => NavigationService.push('SelectAddress', { comeFrom: 'ExpressHomeScreen' });
const withChangeAddress = (message: string, onLinkPress = changeAddress) =>
  withLink(TWO_DAYS_FULL, message, I18n.t('express.addresssNotAvailablePopupActionText'), onLinkPress);

export function showExceedsTodayTomorrowLimitPopup(callback: () => void, allowChangeAddress = true) {
  const { content, ...texts } = catalogTexts(TWO_DAYS_FULL);
  const complexMessage = withChangeAddress(content, allowChangeAddress ? changeAddress : () => {});
  showOnce(TWO_DAYS_FULL, { ...texts, complexMessage, callback });
}
export const showExceedsTodayTomorrowLimitPopupAtHomePage = (callback: () => void) =>
  showOnce(TWO_DAYS_FULL, {
    title: I18n.t('express.homeExceedsTodayTomorrowLimitPopupTitle'),
    complexMessage: withChangeAddress(I18n.t('express.homeExceedsTodayTomorrowLimitPopupMessage')),
    okText: I18n.t('express.homeExceedsTodayTomorrowLimitPopUpActionText'),
    callback,
  });

/** The shop's text may contain the opening hours twice. */
function withHours(text: string, opening: number, closing: number) {
  const fillOnce = (part: string) =>
    part.replace('{R1}', formatShortTime(opening)).replace('{R2}', formatShortTime(closing));
  return fillOnce(fillOnce(text));
}

export function showOutsideServiceHoursPopup(
  opening: number,
  closing: number,
  { okText, ...choice }: Choice = {},
  noCancel = false,
) {
  const texts = catalogTexts(OUTSIDE_HOURS);
  showOnce(OUTSIDE_HOURS, {
    ...texts,
    content: withHours(texts.content, opening, closing),
    okText: okText || texts.okText,
    cancelText: noCancel ? '' : I18n.t('cancel'),
    ...choice,
  });
}

const chooseAddress = () => NavigationService.push('SelectAddress', { canGoBack: true });
/** Callers that already show the list of addresses pass their own callback instead of opening it. */
export const showNotAvailablePopup = (callback: () => void = chooseAddress) =>
  showOnce('address', {
    animationType: undefined,
    title: I18n.t('express.addresssNotAvailablePopupTitle'),
    complexMessage: withLink(
      'address',
      I18n.t('express.addresssNotAvailablePopupMessage'),
      I18n.t('express.addresssNotAvailablePopupFallbackActionText'),
      () => void backToStandardMode(),
      TestIds.btnAddressbookComponentsAddressitemPressable1,
    ),
    okText: I18n.t('express.addresssNotAvailablePopupActionText'),
    callback,
  });
