type Fields = Readonly<Record<string, unknown>>;

export const GA4DataStream = {
  logEvent(_eventName: string, _params: Fields = {}) {},
  setUserProperties(_properties: Fields) {},
};
