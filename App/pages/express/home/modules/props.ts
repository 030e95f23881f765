import type { CustomModuleConfig, ModuleLanguage } from '@/services/home/records';

/** The props of all modules on the express home page. */
export interface ExpressModuleProps {
  data: CustomModuleConfig;
  lang: ModuleLanguage;
}
