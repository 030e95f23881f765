import { recorder } from './recorder';

/** The native bot detection SDK is not part of this project; this returns sample sensor data instead. */
export const AkamaiBAP: { getSensorData?: (callback: (data: string) => void) => void } = {
  getSensorData(callback) {
    recorder.record('bot-manager', 'getSensorData');
    callback('sandbox-sensor-data');
  },
};
