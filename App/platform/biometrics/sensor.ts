export interface Sensor {
  available: boolean;
  biometryType?: 'TouchID' | 'FaceID' | 'Biometrics';
}
