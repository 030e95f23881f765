import type { ComponentType } from 'react';
import { CollectionBannerModule } from './home/CollectionBannerModule';
import { HeroBannerModule } from './home/HeroBannerModule';
import { HybrisSwiperModule } from './home/HybrisSwiperModule';
import type { CustomModuleProps } from './props';
import type { RegistryKey } from './webForAppNameMap';

/** The renderers. It is looked into when a module is drawn, so a renderer may be added at any time. */
const CustomModuleRegistry: { [Key in RegistryKey]?: ComponentType<CustomModuleProps> } = {
  CollectionBannerModule,
  HeroBannerModule,
  HybrisSwiperModule,
};
export default CustomModuleRegistry;
