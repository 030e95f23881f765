import { Platform } from 'react-native';
import { whenScreenLoaded } from '@/services/http/whenScreenLoaded';
import { screens } from './screens';

/**
 * Loads the pages that open with a search field, once the current one has loaded. On iPhones, browsers only open the
 * keyboard for a field that gets the focus during the tap.
 */
export async function loadSearchPages() {
  if (Platform.OS !== 'web') return;
  await whenScreenLoaded();
  // If this fails, the code is loaded again when the page opens.
  for (const { component } of [screens.Search, screens.SmartAddress]) component.load?.().catch(() => undefined);
}
