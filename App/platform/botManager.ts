import { recorder } from './recorder';

/** The native sensor that tells people from robots is not part of this project; this gives what a healthy one would. */
export const AkamaiBAP: { getSensorData?: (callback: (data: string) => void) => void } = {
  getSensorData(callback) {
    recorder.record('bot-manager', 'getSensorData');
    callback('sandbox-sensor-data');
  },
};
