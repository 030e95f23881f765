/** A text that the shop's staff maintain, identified by its code. */
export interface ServerMessage {
  messageCode: string;
  message?: string;
  heading?: string;
  buttonText?: string;
  category?: string;
}

/** Remote settings in groups. Any group or key may be missing, so each reader has its own default. */
export type BuConfig = Readonly<
  Record<string, Readonly<Record<string, boolean | number | string | null | undefined>> | undefined>
>;

export interface MaintenanceConfig {
  isMaintenance?: boolean;
  title?: string;
  message?: string;
  buttonText?: string;
  /** URL of a web page with more information. */
  landing?: string;
}

/** Options of a form field. */
export interface FieldOptions {
  fieldOptions?: readonly { id: string; label: string; parentId?: string }[];
}

export interface ConfigParameters {
  configuration?: readonly { key: string; value?: string }[];
}
