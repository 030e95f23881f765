export const reportLoad = (_uri: string, _outcome: 'loaded' | 'error') => undefined;
