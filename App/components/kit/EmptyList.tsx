import { StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { textStyles } from '@/components/theme';
import { I18n } from '@/i18n';
import { Images } from '@/images';
import { TestIds, testID } from '@/utils/testIds';
import { Image, type ImageProps } from './image';

interface Props {
  showImage?: boolean;
  image?: ImageProps['source'];
  emptyWord?: string;
  emptyStyle?: StyleProp<ViewStyle>;
  /** Test ID of the text. */
  textID?: string;
}

/** The message for an empty list. */
export default function EmptyList({
  showImage = false,
  image = Images.emptyList,
  emptyWord,
  emptyStyle,
  textID = TestIds.txtEmpty,
}: Props) {
  return (
    <View style={[styles.notice, emptyStyle]}>
      {showImage && <Image source={image} resizeMode="contain" style={styles.picture} />}
      <Text {...testID(textID)} style={styles.text}>
        {emptyWord || I18n.t('emptyList.noOrder')}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { width: '100%', alignItems: 'center', paddingTop: 50, marginBottom: 200 },
  picture: { width: 151, height: 94 },
  text: {
    ...textStyles.body,
    marginVertical: 10,
    paddingHorizontal: 24,
    textAlign: 'center',
  },
});
