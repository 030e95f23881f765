/** A deep copy of JSON data. */
export const copyOf = <T>(value: T): T => JSON.parse(JSON.stringify(value)) as T;
