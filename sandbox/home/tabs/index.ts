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
  /** The label of the commerce platform's page that belongs to it. */
  page: string;
  art: string;
  category?: string;
  colour?: string;
  modules: readonly Module[];
  /** What that page holds for the modules that name it. */
  components: readonly { uid: string; [field: string]: unknown }[];
}

/** The tabs of the home page, from left to right. */
export const tabs: readonly [Tab, ...Tab[]] = [today, fresh, kitchen, treats, you];

/** Names the kind of a module above it. */
function captioned(module: Module): Module[] {
  const { id, name, mode, CarouselMode } = module;
  const words = [id, name, mode, CarouselMode].filter((word) => typeof word === 'string').join(' · ');
  return [{ id: 'textNotificationModule', title: { EN: words, ZT: words } }, module];
}
/** For a look at every kind of module that the app can draw, and at what it makes of half-filled ones. */
export const showroom: readonly Tab[] = [{ ...modules, modules: modules.modules.flatMap(captioned) }, broken];
