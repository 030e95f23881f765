import type { ComponentType } from 'react';
import type { CustomModuleProps } from './props';
import type { RegistryKey } from './webForAppNameMap';

/** The renderers. It is looked into when a module is drawn, so a renderer may be added at any time. */
const CustomModuleRegistry: { [Key in RegistryKey]?: ComponentType<CustomModuleProps> } = {};
export default CustomModuleRegistry;
