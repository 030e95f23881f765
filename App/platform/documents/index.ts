/** A document that was fetched, and lies in a cache until it is removed. */
export interface FetchedDocument {
  status: number;
  /** In bytes. */
  size: number;
  /** Copies it to the device's shared downloads and tells where it is. A name that is taken fails as "unique file". */
  copyToDownloads(name: string): Promise<string | undefined>;
  remove(): Promise<void>;
}

type Fetch = (address: string, headers: Readonly<Record<string, string>>) => Promise<FetchedDocument>;

/** Phones need a package for their shared downloads, which is not installed yet. */
export const fetchDocument: Fetch = () => Promise.reject(new Error('Documents cannot be kept on this phone'));
