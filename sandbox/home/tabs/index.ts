import type { Text } from '../../product/catalogue';
import fresh from './fresh.json';
import kitchen from './kitchen.json';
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
