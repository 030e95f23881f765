import type { CustomModuleConfig, ModuleLanguage } from '@/services/home/records';

/** What the express home draws a module with. */
export interface ExpressModuleProps {
  data: CustomModuleConfig;
  lang: ModuleLanguage;
}
