import { appVersion } from '../build';

export const buildNumber = appVersion;
