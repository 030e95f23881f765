import { useRef, useState, type ReactElement } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { Pager, type PagerRef } from '@/components/shell/Pager';
import { palette, featureColors } from '@/components/theme';
import { I18n } from '@/i18n';
import { TestIds, testID } from '@/utils/testIds';
import { Zoomable } from './Zoomable';

interface Props<Page> {
  pages: readonly Page[];
  /** Index of the page to start with. */
  first?: number;
  /** Videos play only while they are in view, and cannot be zoomed. */
  isVideo: (page: Page) => boolean;
  renderPage: (page: Page, isInView: boolean) => ReactElement;
  /** Distance of the dots from the lower edge; 0 puts them below the pages. */
  dotsAbove?: number;
}

/** A pager that fills the available space, with zoomable images and a dot for each page. */
export function ZoomPager<Page>({ pages, first = 0, isVideo, renderPage, dotsAbove = 40 }: Props<Page>) {
  const pager = useRef<PagerRef>(null);
  const [index, setIndex] = useState(first);
  const [isZoomed, setIsZoomed] = useState(false);
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const measure = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    setSize({ width: layout.width, height: layout.height });
  return (
    <View style={styles.fill}>
      <View onLayout={measure} style={styles.fill}>
        {width > 0 && (
          <Pager
            ref={pager}
            pages={pages}
            renderPage={(page, pageIndex) =>
              isVideo(page) ? (
                renderPage(page, pageIndex === index)
              ) : (
                <Zoomable {...{ width, height, isZoomed, setIsZoomed }}>
                  {renderPage(page, pageIndex === index)}
                </Zoomable>
              )
            }
            width={width}
            height={height}
            first={first}
            scrollEnabled={!isZoomed}
            onPageChange={setIndex}
          />
        )}
      </View>
      <View
        {...testID(TestIds.enlargeImageViewPagination)}
        style={[styles.dots, dotsAbove > 0 && [styles.over, { bottom: dotsAbove }]]}
      >
        {pages.map((_, pageIndex) => (
          <Touchable
            key={pageIndex}
            {...testID(TestIds.enlargeImagePageIndicator)}
            accessibilityLabel={I18n.t('accessibility_page_of', { n: pageIndex + 1, m: pages.length })}
            aria-current={pageIndex === index}
            onPress={() => {
              setIsZoomed(false);
              pager.current?.scrollTo(pageIndex);
            }}
            style={styles.target}
          >
            <View style={[styles.dot, pageIndex === index && styles.current]} />
          </Touchable>
        ))}
      </View>
    </View>
  );
}

const DOT_SIZE = 7;
const styles = StyleSheet.create({
  fill: { flex: 1 },
  dots: { flexDirection: 'row', justifyContent: 'center' },
  over: { position: 'absolute', right: 0, left: 0 },
  // Any wider, it would cover the dot beside it.
  target: { paddingVertical: 10, paddingHorizontal: 4 },
  dot: {
    width: DOT_SIZE,
    height: DOT_SIZE,
    borderWidth: 1,
    borderColor: featureColors.pictures.dot,
    borderRadius: DOT_SIZE / 2,
  },
  current: { borderColor: palette.active, backgroundColor: palette.active },
});
