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

/** Updates the app's code without a new version from the app store. */
export interface UpdateSource {
  /** The label of the running update, if there is one. */
  running(): string | undefined;
  /** The deployment key selects the updates for this app. */
  checkForUpdate(deploymentKey: string): Promise<Update | undefined>;
  /** Downloads new code and prepares it for the next start. Code that the shop has not signed is rejected. */
  sync(deploymentKey: string, tell: (status: SyncStatus) => void): Promise<void>;
  /** Drops all updates, so that a new build from the app store runs its own code. */
  clear(): void;
  /** Restarts the app with the newest code that is ready. */
  restart(): Promise<void>;
}
