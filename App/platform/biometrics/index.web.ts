import type { Sensor } from './sensor';

// Browsers ask for a face or fingerprint themselves when they fill in a password.
export const isSensorAvailable = async (): Promise<Sensor> => ({ available: false });
export const simplePrompt = async () => ({ success: false });
