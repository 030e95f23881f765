import { StyleSheet, Text, View } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette, textStyles } from '@/components/theme';

interface Props {
  words: readonly string[];
  tagID: string;
  textID?: string;
  onPress: (word: string) => void;
}

/** Words to search for with one tap. */
export const KeywordTags = ({ words, tagID, textID, onPress }: Props) => (
  <View style={styles.tags}>
    {words.map((word, index) => (
      <Touchable
        key={`${index}-${word}`}
        testID={tagID}
        visibleSize={HEIGHT}
        onPress={() => onPress(word)}
        style={styles.tag}
      >
        <Text testID={textID} numberOfLines={1} style={textStyles.body}>
          {word}
        </Text>
      </Touchable>
    ))}
  </View>
);

const HEIGHT = 32;
const styles = StyleSheet.create({
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  tag: {
    height: HEIGHT,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: HEIGHT / 2,
    backgroundColor: palette.fill,
  },
});
