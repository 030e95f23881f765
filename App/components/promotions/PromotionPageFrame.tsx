import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { HeaderBackground } from '@/components/header/HeaderBackground';
import { SearchHeader } from '@/components/listing/SearchHeader';
import { PlpPdpSplitView } from '@/components/split/PlpPdpSplitView';
import { usePlpPdpSplit } from '@/components/split/usePlpPdpSplit';
import { palette } from '@/components/theme';

interface Props {
  title?: string;
  /** The page's content, or a function that renders it for a number of columns. */
  children: ReactNode | ((columns: number) => ReactNode);
}

/** The frame of a page with products: its header and, in a wide window, the selected product beside the list. */
export function PromotionPageFrame({ title, children }: Props) {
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
          {typeof children === 'function' ? children(split.numColumns) : children}
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: palette.page },
  awning: { height: '100%' },
});
