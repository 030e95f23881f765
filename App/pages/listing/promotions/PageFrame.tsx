import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { SearchHeader } from '@/components/listing/SearchHeader';
import { PlpPdpSplitView } from '@/components/split/PlpPdpSplitView';
import { usePlpPdpSplit } from '@/components/split/usePlpPdpSplit';
import { palette } from '@/components/theme';

/** A page that looks like a list of products, and has something else in its place. */
export function PageFrame({ title, children }: PropsWithChildren<{ title?: string }>) {
  const split = usePlpPdpSplit();
  return (
    <PlpPdpSplitView
      split={split}
      left={
        <View style={styles.page}>
          <SearchHeader
            iconOnly
            name={title}
            extraComponent={<HeaderBackground type="productList" style={styles.awning} />}
          />
          {children}
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  awning: { height: '100%' },
});
