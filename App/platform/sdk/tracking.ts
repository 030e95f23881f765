export type TrackingStatus = 'unavailable' | 'denied' | 'blocked' | 'granted';

/** Only iOS asks for permission to track the user across apps. */
export const getTrackingStatus = async (): Promise<TrackingStatus> => 'unavailable';
export const requestTrackingPermission = getTrackingStatus;
