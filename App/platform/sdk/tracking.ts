export type TrackingStatus = 'unavailable' | 'denied' | 'blocked' | 'granted';

/** Only iOS asks whether an app may follow its user into others; elsewhere there is nothing to ask. */
export const getTrackingStatus = async (): Promise<TrackingStatus> => 'unavailable';
export const requestTrackingPermission = getTrackingStatus;
