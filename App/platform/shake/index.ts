import { Accelerometer } from 'expo-sensors';
import { createShakeDetector } from './detector';

const SENSOR_INTERVAL = 100;

/** Listens for shakes of the phone. Returns a function that stops this. */
export function onShake(listener: () => void) {
  const feel = createShakeDetector(listener);
  Accelerometer.setUpdateInterval(SENSOR_INTERVAL);
  const subscription = Accelerometer.addListener((force) => feel(force, Date.now()));
  return () => subscription.remove();
}
