/** The screen and the event that the analytics client heard of last. */
export const FAScreenState = {
  currentRouteName: '',
  previousRouteName: '',
  pageType: '',
  currentEventName: '',
  isNative: false,
};
