/*
 * Shows a product's hashtags as a wrapping row of links, or nothing when there are no tags to
 * show. A tap first passes a guard against double taps, then reports the displayed tags as an
 * impression and the tapped one as a click, and last opens the tag's page with the products that
 * came with the tag. The time of the last tap is shared by the tags of one card, so the guard
 * works across them.
 */
import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { NexoClient } from '@/analytics/recommendation/NexoClient';
import { Touchable } from '@/components/kit/Touchable';
import { useAppNavigation } from '@/components/kit/useAppNavigation';
import { palette, textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import type { HashTag, HashTags } from '@/services/promotions/records';
import { TestIds, testID } from '@/utils/testIds';
import { Section } from '../Section';
import { productTags } from './productTags';

interface Props {
  /** "ZT" for Chinese. */
  lang?: string;
  data: HashTags;
}

/**
 * In milliseconds, as it is compared with a difference of `Date.now()` values.
 */
const DOUBLE_TAP_TIME = 600;

/** The product's hashtags. Each one opens a list of products. */
export default function DetailHashTags({ data, lang }: Props) {
  const { recommendation_id, category_code, product_code } = data;
  const navigation = useAppNavigation();
  // A ref keeps the time without causing a render. It starts at 0, so the first tap is never taken
  // for a repeat.
  const tappedAt = useRef(0);
  const tags = productTags(data, lang);
  if (!tags.length) return null;

  const openTag = (tag: HashTag) => {
    // An ignored tap restarts the time too. Taps at 0, 500 and 1000 ms open one page, since both
    // gaps are under 600.
    const isRepeated = Date.now() - tappedAt.current < DOUBLE_TAP_TIME;
    tappedAt.current = Date.now();
    if (isRepeated) return;
    NexoClient.postNexoKeywordImpression(tags, recommendation_id, { category: category_code });
    NexoClient.postNexoKeywordClick(tag, { recommendation_id, categoryCode: category_code });
    navigation.singlePush('HashTagPlp', {
      title: `#${tag.display}`,
      products: tag.products ?? [],
      productCode: product_code,
      categoryCode: category_code,
    });
  };
  return (
    <Section title={I18n.t('pdp.hashTags')}>
      <View style={styles.tags}>
        {tags.map((tag) => (
          <Touchable
            key={tag.original}
            {...testID(TestIds.btnProductdetailDetailhashtagsPressable1)}
            role="link"
            visibleSize={36}
            onPress={() => openTag(tag)}
            style={styles.tag}
          >
            <Text numberOfLines={1} style={styles.text}>{`#${tag.display}`}</Text>
          </Touchable>
        ))}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tag: {
    height: 36,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderWidth: 1,
    borderColor: palette.brand,
    borderRadius: 18,
    backgroundColor: palette.card,
  },
  text: textStyles.link,
});
