import { Telemetry } from './client';
import { wireDefaultStack } from './stack';

// Not a React hook, despite its name.
const { useStack: setInstaller } = Telemetry;
setInstaller((config) => wireDefaultStack(config));

export { Telemetry } from './client';
export { TelemetryProvider, useScreenTrace, useTelemetry } from './hooks';
export { wireDefaultStack } from './stack';
