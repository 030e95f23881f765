/*
 * Draws the chart of top searches as tappable rows, in the order in which the keywords arrive. A
 * row's position decides its crown and text style, while the trend arrow comes from the record
 * itself. The heading and period are looked up in the message catalogue.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSelector } from 'react-redux';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { SearchCard } from '@/components/search/SearchCard';
import { palette, textStyles } from '@/components/theme';
import { Images } from '@/images';
import { MessageCatalog } from '@/services/base/MessageCatalog';
import type { TopKeyword } from '@/services/product/searchRecords';
import { TestIds, testID } from '@/utils/testIds';

/**
 * The length of this array also decides how many rows get the bolder label style.
 */
const crowns = [Images.crown_golden, Images.crown_silver, Images.crown_bronze];
/**
 * A trend that is missing or has another value finds no entry here, and its row then shows no
 * arrow.
 */
const trends: Readonly<Record<string, typeof Images.trend_up | undefined>> = {
  up: Images.trend_up,
  down: Images.trend_down,
  same: Images.trend_same,
};

function Rank({ index, rank }: { index: number; rank?: number }) {
  // Undefined from the fourth row on. Index 0 shows 1 on the golden crown, whereas index 3 shows
  // the rank from its record, or nothing if that is missing.
  const crown = crowns[index];
  return (
    <View style={styles.rank}>
      {crown !== undefined && <Image source={crown} style={styles.crown} />}
      <Text
        {...testID(crown === undefined ? TestIds.searchTextRankingIndex : TestIds.searchTextCrownIndex)}
        style={crown === undefined ? textStyles.caption : styles.onCrown}
      >
        {crown === undefined ? rank : index + 1}
      </Text>
    </View>
  );
}

interface Props {
  /**
   * May hold the same word twice, since the row keys combine index and word.
   */
  keywords: readonly TopKeyword[];
  /**
   * Gets an empty string if the record has no modifykeyword.
   */
  onPress: (word: string) => void;
}

/** The most popular searches. */
export function PopularSearches({ keywords, onPress }: Props) {
  // Selectors, because the shop's texts can arrive after the page.
  const title = useSelector(() => MessageCatalog.getMessage('SEARCH_TITLE_TOP_KEY_KEYWORD'));
  // The selector ignores the state it is given, but it runs again after store updates and causes a
  // render only when the text differs.
  const period = useSelector(() => MessageCatalog.getMessage('SEARCH_TITLE_TOP_KEY_TIME_INTERVAL'));
  return (
    <SearchCard
      {...testID(TestIds.viewHotKeyword)}
      title={title}
      accessory={<Text style={textStyles.caption}>{period}</Text>}
    >
      <View style={styles.chart}>
        {keywords.map(({ modifykeyword = '', rank, trend = '' }, index) => (
          <Touchable
            key={`${index}-${modifykeyword}`}
            {...testID(TestIds.searchButtonTopTenKeyword)}
            visibleSize={36}
            onPress={() => onPress(modifykeyword)}
            style={styles.row}
          >
            <Rank index={index} rank={rank} />
            <Text
              {...testID(TestIds.searchTextModifyKeyword)}
              numberOfLines={1}
              style={[index < crowns.length ? textStyles.label : textStyles.body, styles.word]}
            >
              {modifykeyword}
            </Text>
            {trends[trend] !== undefined && <Image source={trends[trend]} style={styles.trend} />}
          </Touchable>
        ))}
      </View>
    </SearchCard>
  );
}

/**
 * The crown is positioned absolutely within the rank box of the same size, so the number is drawn
 * over it and stays centred.
 */
const styles = StyleSheet.create({
  chart: { gap: 4 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 36 },
  rank: { width: 26, height: 26, alignItems: 'center', justifyContent: 'center' },
  crown: { position: 'absolute', width: 26, height: 26 },
  onCrown: { ...textStyles.tag, marginTop: 5, color: palette.text },
  word: { flex: 1 },
  trend: { width: 14, height: 14 },
});
