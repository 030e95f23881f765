type Memory = Map<string, string | number>;

/** The device's asynchronous storage, and its fast stores by ID. Each test file has its own. */
export const deviceStorage: Memory = new Map();
export const fastStores: Record<string, Memory> = {};
