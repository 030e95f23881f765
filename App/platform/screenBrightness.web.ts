const refuse = () => Promise.reject(new Error('A browser cannot change the brightness'));

export const ScreenBrightness = { getBrightness: refuse, setBrightness: refuse, resetBrightness: refuse };
