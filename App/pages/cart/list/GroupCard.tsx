import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { GroupHeaderCheckbox } from '@/components/cart/GroupHeaderCheckbox';
import { CartTime } from '@/components/times/CartTime';
import { palette } from '@/components/theme';
import type { RootState } from '@/store/reducers';
import type { DeliveryGroup } from '@/utils/cart/deliveryGroups';
import { sameLines } from '@/utils/cart/sameLines';
import { hasTimes } from '@/utils/cart/timeslots';
import { CartLine } from '../CartLine';

/** A part of a group that is drawn in one go: a long one would keep the page from moving. */
export interface Piece {
  key: string;
  group: DeliveryGroup;
  isFirst: boolean;
  isLast: boolean;
}

const AT_ONCE = 4;

export const piecesOf = (groups: readonly DeliveryGroup[]): Piece[] =>
  groups.flatMap((group, place) => {
    const pieces = Math.ceil(group.entries.length / AT_ONCE);
    return Array.from({ length: pieces }, (_, at) => ({
      key: `${group.name}${place}-${at}`,
      group: { ...group, entries: group.entries.slice(at * AT_ONCE, (at + 1) * AT_ONCE) },
      isFirst: at === 0,
      isLast: at === pieces - 1,
    }));
  });

function Head({ group }: { group: DeliveryGroup }) {
  const timeslot = useSelector(({ cart }: RootState) => cart.timeslotList);
  const flagshipStoreConfig = useSelector(({ base }: RootState) => base.flagshipStoreConfig);
  const isTimeShown = useSelector(({ cart }: RootState) => hasTimes(cart.currentCart));
  return (
    <GroupHeaderCheckbox group={group} timeslot={timeslot} flagshipStoreConfig={flagshipStoreConfig}>
      {isTimeShown ? <CartTime /> : undefined}
    </GroupHeaderCheckbox>
  );
}

/** Lines that come together, below the name of who brings them. */
export const GroupCard = memo(
  ({ group, isFirst, isLast }: Piece) => (
    <View style={[styles.card, isFirst && styles.first, isLast && styles.last]}>
      {isFirst && <Head group={group} />}
      {group.entries.map((line) => (
        <CartLine key={`${line.product?.code}-${line.entryNumber}`} line={line} />
      ))}
    </View>
  ),
  (before, after) =>
    before.key === after.key &&
    before.isFirst === after.isFirst &&
    before.isLast === after.isLast &&
    before.group.supplierRemark === after.group.supplierRemark &&
    sameLines(before.group.entries, after.group.entries),
);

const styles = StyleSheet.create({
  card: { paddingHorizontal: 14, backgroundColor: palette.card },
  first: { paddingTop: 12, borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  last: { marginBottom: 10, borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
});
