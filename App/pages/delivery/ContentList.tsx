import { useRef, type ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import AddressItem, { type AddressItemProps } from '@/components/delivery/AddressItem';
import { palette } from '@/components/theme';
import { centeredColumn } from '@/components/theme/windowLayout';
import { UXCam } from '@/platform/sdk/uxcam';
import type { RootState } from '@/store/reducers';

interface Props extends Pick<AddressItemProps, 'comeFrom' | 'onComplete' | 'initExpress' | 'changeExpressAddress'> {
  header?: ReactElement | false;
}

const noAddresses: readonly never[] = [];

/** The member's addresses, of which one can be chosen. */
export function ContentList({ header, ...props }: Props) {
  const addresses = useSelector(({ account }: RootState) => account.addressList ?? noAddresses);
  const list = useRef<FlatList>(null);
  return (
    <View ref={(view) => UXCam.occludeSensitiveView(view)} style={styles.all}>
      <FlatList
        ref={list}
        role="radiogroup"
        data={addresses}
        keyExtractor={({ id = '' }) => id}
        ListHeaderComponent={header || undefined}
        renderItem={({ item, index }) => (
          <View style={[styles.card, !index && styles.first, index === addresses.length - 1 && styles.last]}>
            {index > 0 && <View style={styles.line} />}
            <AddressItem
              {...props}
              data={item}
              editMode
              isBilling={false}
              autoSelectDefaultAddress={() => list.current?.scrollToOffset({ offset: 0, animated: true })}
            />
          </View>
        )}
        contentContainerStyle={styles.content}
      />
    </View>
  );
}

const CORNER_RADIUS = 12;
const styles = StyleSheet.create({
  all: { flex: 1 },
  content: { ...centeredColumn, padding: 16 },
  card: { backgroundColor: palette.card },
  first: { borderTopLeftRadius: CORNER_RADIUS, borderTopRightRadius: CORNER_RADIUS },
  last: { borderBottomLeftRadius: CORNER_RADIUS, borderBottomRightRadius: CORNER_RADIUS },
  line: { height: 1, marginHorizontal: 16, backgroundColor: palette.line },
});
