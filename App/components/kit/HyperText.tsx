import { Text, type StyleProp, type TextStyle } from 'react-native';

interface HyperTextItem {
  text: string;
  /** The placeholder to replace, such as "{R1}". */
  replaceWith: string;
  style?: StyleProp<TextStyle>;
  onPress?: () => void;
  /** Which of several identical placeholders can be tapped, counted from 0; without it, all can. */
  replaceIndexs?: readonly number[];
}
interface Props {
  text?: string;
  style?: StyleProp<TextStyle>;
  hyperTextItems?: readonly HyperTextItem[];
}

/** A sentence with links. It must be rendered inside a `Text`. */
export function HyperText({ text = '', style, hyperTextItems = [] }: Props) {
  const marks = new Set(hyperTextItems.map(({ replaceWith }) => replaceWith).filter(Boolean));
  if (!marks.size) return null;
  let parts = [text];
  for (const mark of marks)
    parts = parts.flatMap((part) => part.split(mark).flatMap((piece, i) => (i ? [mark, piece] : [piece])));
  const seen: Record<string, number> = {};
  return parts.map((part, i) => {
    const item = hyperTextItems.find(({ replaceWith }) => replaceWith === part);
    const nth = (seen[part] = (seen[part] ?? -1) + 1);
    const isLink = item?.onPress && (!item.replaceIndexs?.length || item.replaceIndexs.includes(nth));
    return (
      <Text
        key={i}
        role={isLink ? 'link' : undefined}
        onPress={isLink ? item.onPress : undefined}
        style={isLink ? item.style : style}
      >
        {item?.text ?? part}
      </Text>
    );
  });
}
