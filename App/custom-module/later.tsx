import type { ComponentType } from 'react';
import { View } from 'react-native';
import { lazily } from '@/components/kit/lazily';
import type { CustomModuleProps } from './props';

/**
 * The place of a module until its code is there. Without one, all modules below it would seem to be near. A pull or scroll
 * that began on it would end with it, so touches go to the page.
 */
const Waiting = () => <View style={{ height: 240, pointerEvents: 'none' }} />;
/** The error boundary around each module leaves it out until its settings change. */
function Failed({ error }: { error: unknown }): never {
  throw error;
}

/** A module whose code is loaded when the first of its kind is near. */
export const later = (load: () => Promise<{ default: ComponentType<CustomModuleProps> }>) =>
  lazily(load, { name: 'module', Waiting, Failed });
