/*
 * Opens the tutorial popups and a few others through Popup, so callers pass just options and state
 * setters. Pressing OK runs the handler built by closeAfter, which calls the setters in argument
 * order and then hides the popup. Confirm is the exception: its options go through unchanged.
 */
import { type HidePopup, Popup, type OptionsOf } from '@/components/popup/Popup';
import { FeatureFlags } from '@/config/FeatureFlags';

/** Runs the steps when OK is pressed, and then closes the popup. */
const closeAfter = (...steps: (() => void)[]) => ({
  onOk(hidden: HidePopup) {
    // A step that throws ends the loop, and hidden is not called. Without steps, OK just hides the
    // popup.
    for (const step of steps) step();
    hidden();
  },
});

/** A tutorial's layout options, and the steps that mark it as seen. */
type Tutorial<Step extends string, Look = object> = { lang: string } & Look & Record<Step, () => void>;

export const shouldFirstTimeTutorialShow = ({
  setDeliveryFilter,
  setHasShownMyListTutor,
  lang,
}: Tutorial<'setDeliveryFilter' | 'setHasShownMyListTutor'>) =>
  Popup.DeliveryFilterModal({ lang, ...closeAfter(setDeliveryFilter, setHasShownMyListTutor) });

export const updateShowMyListTutorPageShow = ({ setHasShownMyListTutor, lang }: Tutorial<'setHasShownMyListTutor'>) =>
  Popup.updateShowMyListTutorModal({ lang, ...closeAfter(setHasShownMyListTutor) });

export const shouldShowCartSwipeAndEditTutorialModal = ({
  setShowSwipeAndEditTutorial,
  lang,
  top,
}: Tutorial<'setShowSwipeAndEditTutorial', { top: number }>) =>
  Popup.CartSwipeAndEditTutorialModal({ lang, top, ...closeAfter(setShowSwipeAndEditTutorial) });

/**
 * The popup knows editBtnMargin as indicatorMarginTop, the distance that it adds to marginTop.
 */
export const shouldShowCartTutorialModal = ({
  setShowTutorial,
  lang,
  marginTop,
  editBtnMargin,
}: Tutorial<'setShowTutorial', { marginTop: number; editBtnMargin: number }>) =>
  Popup.CartTutorialModal({ lang, marginTop, indicatorMarginTop: editBtnMargin, ...closeAfter(setShowTutorial) });

export const shouldShowCompareTutorialModal = ({
  setShowTutorial,
  lang,
  marginTop,
}: Tutorial<'setShowTutorial', { marginTop: number }>) =>
  Popup.CompareTutorialModal({ lang, marginTop, ...closeAfter(setShowTutorial) });

/**
 * The spread of closeAfter comes last, so its onOk would win over one that got in despite the
 * type.
 */
export const shouldModalShow = (options: Omit<OptionsOf<'DeliveryMethodModal'>, 'onOk'>) =>
  Popup.DeliveryMethodModal({ ...options, ...closeAfter() });

export const shouldOverlayShow = () => Popup.Overlay(closeAfter());
export const shouldShowConfirmModal = (options: OptionsOf<'Confirm'>) => Popup.Confirm({ ...options });

/**
 * With the flag off, this returns without opening anything, and the caller gets no sign of it.
 */
export function appRatingColourPopup({ navigation }: Pick<OptionsOf<'AppRatingColourPopup'>, 'navigation'>) {
  if (FeatureFlags.enableThankYouPageRating()) Popup.AppRatingColourPopup({ navigation, ...closeAfter() });
}
