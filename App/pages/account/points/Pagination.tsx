import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';
import { paginationItems } from './paginationItems';

interface Props {
  /** Number of items, not of pages. */
  total?: number;
  pageSize?: number;
  currentPage?: number;
  currentChange?: (page: number) => void;
}

function Arrow({ isBack, isDisabled, onPress }: { isBack?: boolean; isDisabled: boolean; onPress: () => void }) {
  const name = I18n.t(isBack ? 'pointDetail.previousPage' : 'pointDetail.nextPage');
  return (
    <Touchable
      {...(!isBack && testID(TestIds.btnPointsdetailsComponentsPaginationTouchableOpacity2))}
      accessibilityLabel={name}
      disabled={isDisabled}
      onPress={onPress}
      style={[styles.button, isDisabled && styles.off]}
    >
      <Image source={Images.arrowRightWhite} color={palette.brand} style={[styles.arrow, isBack && styles.back]} />
    </Touchable>
  );
}

export function Pagination({ total = 10, pageSize = 3, currentPage = 1, currentChange = () => {} }: Props) {
  const count = Math.ceil(total / pageSize);
  return (
    <View {...testID(TestIds.viewPagination)} style={styles.bar}>
      <Arrow isBack isDisabled={currentPage <= 1} onPress={() => currentChange(currentPage - 1)} />
      {paginationItems(currentPage, count).map((page, index) =>
        page === undefined ? (
          <Text key={`gap-${index}`} style={styles.number}>
            ...
          </Text>
        ) : (
          <Touchable
            key={page}
            {...testID(TestIds.btnPointsdetailsComponentsPaginationTouchableOpacity1)}
            accessibilityLabel={I18n.t('pointDetail.page', { n: String(page) })}
            aria-current={page === currentPage ? 'page' : undefined}
            onPress={() => currentChange(page)}
            style={styles.button}
          >
            <View style={page === currentPage && styles.current}>
              <Text style={[styles.number, page === currentPage && styles.onCurrent]}>{page}</Text>
            </View>
          </Touchable>
        ),
      )}
      <Arrow isDisabled={currentPage >= count} onPress={() => currentChange(currentPage + 1)} />
    </View>
  );
}

const DISC = 30;
const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  button: { minWidth: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  off: { opacity: 0.3 },
  arrow: { width: 20, height: 20 },
  back: { transform: [{ rotate: '180deg' }] },
  current: {
    width: DISC,
    height: DISC,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: DISC / 2,
    backgroundColor: palette.brand,
  },
  number: textStyles.label,
  onCurrent: { color: palette.onDark },
});
