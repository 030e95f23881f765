import { StyleSheet, Text, View } from 'react-native';
import { Image } from '@/components/kit/image';
import { RoundButton } from '@/components/kit/RoundButton';
import { font } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';

interface Props {
  title: string;
  text?: string;
  retry?: () => void;
}

/** Stands where the messages would. */
const NewsNotice = ({ title, text, retry }: Props) => (
  <View style={styles.notice}>
    <Image source={Images.news} style={styles.picture} />
    <Text role="heading" style={styles.title}>
      {title}
    </Text>
    {!!text && <Text style={styles.text}>{text}</Text>}
    {retry && (
      <RoundButton onPress={retry} style={styles.button}>
        <Text style={styles.label}>{I18n.t('tryAgain')}</Text>
      </RoundButton>
    )}
  </View>
);

export const EmptyNews = () => <NewsNotice title={I18n.t('news.emptyTitle')} text={I18n.t('news.emptyDescription')} />;
export const NoNewsOfType = () => <NewsNotice title={I18n.t('news.newsEmptyListText')} />;
export const FailedNews = ({ retry }: { retry: () => void }) => (
  <NewsNotice title={I18n.t('news.failedTitle')} text={I18n.t('news.failedDescription')} retry={retry} />
);

const styles = StyleSheet.create({
  notice: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32 },
  picture: { width: 224, height: 148 },
  title: {
    ...font('Roboto-Medium'),
    marginTop: 20,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: '#3e3e3e',
  },
  text: {
    ...font('Roboto-Regular'),
    marginTop: 6,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: '#9b9b9b',
  },
  button: { marginTop: 20, paddingHorizontal: 32 },
  label: { ...font('Roboto-Medium'), fontSize: 16, color: 'white' },
});
