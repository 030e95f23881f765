import type { ComponentType } from 'react';
import { View } from 'react-native';
import { lazyComponent } from '@/components/kit/lazyComponent';
import type { CustomModuleProps } from './props';

/**
 * Placeholder for a module whose code is still loading. Without its height, all modules below would count as near the
 * viewport. A pull or scroll that starts on it would end when it is removed, so it lets touches through to the page.
 */
const Placeholder = () => <View style={{ height: 240, pointerEvents: 'none' }} />;
/** The error boundary around each module hides it for now. */
function Failed({ error }: { error: unknown }): never {
  throw error;
}

/** A module whose code is loaded when the first of its kind comes near the viewport. */
export const lazyModule = (load: () => Promise<{ default: ComponentType<CustomModuleProps> }>) =>
  lazyComponent(load, { name: 'module', Waiting: Placeholder, Failed });
