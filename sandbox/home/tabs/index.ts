import type { Text } from '../../product/catalogue';
import broken from './broken.json';
import fresh from './fresh.json';
import kitchen from './kitchen.json';
import modules from './modules.json';
import today from './today.json';
import treats from './treats.json';
import you from './you.json';

export interface Module {
  id: string;
  [setting: string]: unknown;
}
export interface Tab extends Text {
  /** The label of the tab's page on the commerce platform. */
  page: string;
  art: string;
  category?: string;
  colour?: string;
  modules: readonly Module[];
  /** The components of that page, for the modules that refer to them. */
  components: readonly { uid: string; [field: string]: unknown }[];
}

/** The tabs of the home page, from left to right. */
export const tabs: readonly [Tab, ...Tab[]] = [today, fresh, kitchen, treats, you];

/** Adds a caption above a module, with its kind. */
function addCaption(module: Module): Module[] {
  const { id, name, mode, CarouselMode } = module;
  const words = [id, name, mode, CarouselMode].filter((word) => typeof word === 'string').join(' · ');
  return [{ id: 'textNotificationModule', title: { EN: words, ZT: words } }, module];
}
/** Every kind of module that the app can render, and incomplete ones to see how it handles them. */
export const showroom: readonly Tab[] = [{ ...modules, modules: modules.modules.flatMap(addCaption) }, broken];
