/** A text that the shop's staff keep for a situation, found by its code. */
export interface ServerMessage {
  messageCode: string;
  message?: string;
  heading?: string;
  buttonText?: string;
  category?: string;
}

/** Remote settings in groups. Any group or key may be missing, and each reader has a default of its own. */
export type BuConfig = Readonly<
  Record<string, Readonly<Record<string, boolean | number | string | null | undefined>> | undefined>
>;

export interface MaintenanceConfig {
  isMaintenance?: boolean;
  title?: string;
  message?: string;
  buttonText?: string;
  /** A web page that says more. */
  landing?: string;
}

/** What a field of a form offers. */
export interface FieldOptions {
  fieldOptions?: readonly { id: string; label: string; parentId?: string }[];
}

export interface ConfigParameters {
  configuration?: readonly { key: string; value?: string }[];
}
