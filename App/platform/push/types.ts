type Payload = Readonly<Record<string, unknown>>;

/** A message as it arrives, or as it is tapped. */
export interface PushMessage {
  data?: Payload;
  /** Some systems put the data here. */
  userInfo?: Payload;
  message?: string;
  /** It was tapped. */
  userInteraction?: boolean;
  /** It arrived while the app was open. */
  foreground?: boolean;
}

/** What the app itself puts among the phone's notifications. */
export interface LocalNotification {
  /** A second one with the same id replaces the first. */
  id?: string;
  channelId: string;
  title?: string;
  message?: string;
  bigPictureUrl?: string;
  /** Stays until it is replaced or cancelled. */
  ongoing?: boolean;
  /** The text of a button that opens the app. */
  action?: string;
  userInfo?: Payload;
}

export interface PushOptions {
  /** Called with the device's address at the push service, and again whenever that changes. */
  onRegister: (token: { token: string }) => void;
  onNotification: (message: PushMessage) => void;
}
