type Memory = Map<string, string | number>;

/** What the device keeps in its asynchronous store, and in its fast ones by their names. Each test file has its own. */
export const device: Memory = new Map();
export const fast: Record<string, Memory> = {};
