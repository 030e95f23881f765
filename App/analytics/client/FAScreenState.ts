/** The last screen and event reported to the analytics client. */
export const FAScreenState = {
  currentRouteName: '',
  previousRouteName: '',
  pageType: '',
  currentEventName: '',
  isNative: false,
};
