import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';
import { HighlightedText, type SentenceKey } from './HighlightedText';

interface Props {
  words: string;
  title?: string;
  text?: SentenceKey;
  advice?: string;
}

export const NothingFoundMessage = ({
  words,
  title,
  text = 'search.noResult',
  advice = I18n.t('search.desc'),
}: Props) => (
  <View role="status" style={styles.message}>
    <Image source={Images.searchNoResult} resizeMode="contain" style={styles.picture} />
    {!!title && (
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
    )}
    <HighlightedText {...testID(TestIds.txtNoResult)} text={text} words={words.trim()} style={styles.text} />
    <Text {...testID(TestIds.txtSearchDec)} style={styles.advice}>
      {advice}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  message: { alignItems: 'center', paddingTop: 32, paddingBottom: 16, paddingHorizontal: 32 },
  picture: { width: 151, height: 94 },
  title: { ...textStyles.heading, marginTop: 24 },
  text: { ...textStyles.bodyLarge, maxWidth: '100%', marginTop: 16, textAlign: 'center' },
  advice: { ...textStyles.caption, marginTop: 8, textAlign: 'center' },
});
