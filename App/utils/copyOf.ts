/** A copy, at any depth, of what came as JSON. */
export const copyOf = <T>(value: T): T => JSON.parse(JSON.stringify(value)) as T;
