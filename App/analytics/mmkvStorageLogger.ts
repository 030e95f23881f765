/** Remembers from which list a product was opened, so that its purchase is credited to that list. */
export interface ProductLogger {
  clearMmkvProductOutdatedRecords(): void;
}

let logger: ProductLogger | undefined;
/** The one logger of the app, absent until the entry point has made it: ask each time, keep nothing. */
export const getMmkvStorageLogger = () => logger;
export const setMmkvStorageLogger = (made: ProductLogger) => void (logger = made);
