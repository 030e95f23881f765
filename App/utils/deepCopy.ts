/** A deep copy of JSON data. */
export const deepCopy = <T>(value: T): T => JSON.parse(JSON.stringify(value)) as T;
