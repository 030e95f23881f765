type Payload = Readonly<Record<string, unknown>>;

/** A push message, when it arrives or is tapped. */
export interface PushMessage {
  data?: Payload;
  /** On iOS, the data of remote messages is here. */
  userInfo?: Payload;
  message?: string;
  /** False for the app's own notifications. On Android, any other app can pretend that a remote one was tapped. */
  isRemote?: boolean;
  /** Whether it was tapped. */
  userInteraction?: boolean;
  /** Whether it arrived while the app was open. */
  foreground?: boolean;
}

/** A notification that is created by the app itself. */
export interface LocalNotification {
  /** A new notification replaces an earlier one with the same ID. */
  id?: string;
  channelId: string;
  title?: string;
  message?: string;
  bigPictureUrl?: string;
  /** Stays until it is replaced or cancelled. */
  ongoing?: boolean;
  /** The label of a button that opens the app. */
  action?: string;
  userInfo?: Payload;
}

export interface PushOptions {
  /** Called with the device's push token, and again whenever it changes. */
  onRegister: (token: { token: string }) => void;
  onNotification: (message: PushMessage) => void;
  /** Called when the shopper has just allowed notifications. */
  onAllowed: () => void;
}
