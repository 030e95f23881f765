import { Telemetry } from './client';
import { wireDefaultStack } from './stack';

// It is no hook, whatever its name says.
const { useStack: setInstaller } = Telemetry;
setInstaller((config) => wireDefaultStack(config));

export { Telemetry } from './client';
export { TelemetryProvider, useScreenTrace, useTelemetry } from './hooks';
export { wireDefaultStack } from './stack';
