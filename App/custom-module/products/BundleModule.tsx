import { useEffect, useState } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import type { BundleComponent } from '@/services/home/records';
import AppStore from '@/store/AppStore';
import CustomModuleActions from '@/store/home/slice';
import type { CustomModuleProps } from '../props';
import { BUNDLE_WIDTH, BundleGoodsCard } from './BundleGoodsCard';
import { HorizontalGoodsList } from './HorizontalGoodsList';

const INSET = 10;
const GAP = 8;

/** Sets of products for one price, in one row. */
export function BundleModule({ config: { queryString: ids }, lang }: CustomModuleProps) {
  const [bundles, setBundles] = useState<readonly BundleComponent[]>([]);
  useEffect(() => {
    if (!ids) return undefined;
    let isNewest = true;
    const request = { componentIds: ids.join(','), pageSize: ids.length };
    AppStore.dispatch(
      CustomModuleActions.getHybrisCmsComponents(request, (components) => {
        if (isNewest) setBundles(components);
      }),
    );
    return () => void (isNewest = false);
  }, [ids, lang]);

  const { width } = useWindowDimensions();
  if (bundles.length === 0) return null;
  // On a wide window a few cards fill the row.
  const share = (width - 2 * INSET) / bundles.length - GAP;
  return (
    <HorizontalGoodsList
      data={bundles}
      keyExtractor={({ bundleCode }, index) => bundleCode ?? String(index)}
      renderItem={({ item }) => <BundleGoodsCard data={item} width={Math.max(BUNDLE_WIDTH, share)} />}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({ list: { marginBottom: 16 }, content: { paddingHorizontal: INSET } });
