export interface Update {
  label: string;
  isMandatory: boolean;
}

export const SyncStatus = {
  upToDate: 0,
  checking: 1,
  downloading: 2,
  installing: 3,
  installed: 4,
  refused: 5,
} as const;
export type SyncStatus = (typeof SyncStatus)[keyof typeof SyncStatus];

/** New code without a new version from the store. */
export interface UpdateSource {
  /** The label of the update that runs, if it is one. */
  running(): string | undefined;
  /** The deployment key says which of the shop's updates are for this app. */
  checkForUpdate(deploymentKey: string): Promise<Update | undefined>;
  /** Looks for new code and makes it ready for the next start. Code that the shop has not signed never gets that far. */
  sync(deploymentKey: string, tell: (status: SyncStatus) => void): Promise<void>;
  /** For a build that the store has brought: it runs its own code. */
  clear(): void;
  /** Starts the app again, with the newest code that is ready. */
  restart(): Promise<void>;
}
