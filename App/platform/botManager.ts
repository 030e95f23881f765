import { recorder } from './recorder';

/**
 * The native sensor that distinguishes people from bots is not part of this project; this returns what a working one
 * would.
 */
export const AkamaiBAP: { getSensorData?: (callback: (data: string) => void) => void } = {
  getSensorData(callback) {
    recorder.record('bot-manager', 'getSensorData');
    callback('sandbox-sensor-data');
  },
};
