import { createContext, useContext, type ComponentProps } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import AlcoholModule from '@/components/kit/AlcoholModule';
import { palette, textStyles } from '@/components/theme';
import type { SectionHeader as Section } from '@/library';
import { ExpressProductListCategoryTagBar } from './ExpressProductListCategoryTagBar';
import { ExpressProductListPromotionInfo } from './ExpressProductListPromotionInfo';
import { SectionHeader } from './SectionHeader';

interface Contents {
  name?: string;
  tagBar: ComponentProps<typeof ExpressProductListCategoryTagBar>;
  offer: ComponentProps<typeof ExpressProductListPromotionInfo>;
  openSection: (index: number) => void;
}
/** The content of the rows between the products. The list needs constant elements, so these read it from a context. */
export const ExpressListContext = createContext<Contents | undefined>(undefined);

function Name() {
  return (
    <Text numberOfLines={1} style={styles.name}>
      {useContext(ExpressListContext)?.name}
    </Text>
  );
}
function Tags() {
  const contents = useContext(ExpressListContext);
  return contents && <ExpressProductListCategoryTagBar {...contents.tagBar} />;
}
function Offer() {
  const offer = useContext(ExpressListContext)?.offer;
  return offer?.title || offer?.description ? <ExpressProductListPromotionInfo {...offer} /> : null;
}

export function Heading({ index, title }: Section) {
  const contents = useContext(ExpressListContext);
  return <SectionHeader title={title} onPress={() => contents?.openSection(index)} />;
}

export const listTitle = <Name />;
export const tagBar = <Tags />;
export const offerHeader = { index: 0, component: <Offer /> };

const styles = StyleSheet.create({
  warning: { paddingBottom: 8 },
  // A fixed height, because the list does not measure its header again while its props stay the same.
  name: { ...textStyles.heading, height: 44, padding: 10, color: palette.brand },
});

export const alcoholWarningRow = {
  index: 0,
  component: (
    <View style={styles.warning}>
      <AlcoholModule isPLP />
    </View>
  ),
};
