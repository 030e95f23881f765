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
  const placeholders = new Set(hyperTextItems.map(({ replaceWith }) => replaceWith).filter(Boolean));
  if (!placeholders.size) return null;
  let parts = [text];
  for (const placeholder of placeholders)
    parts = parts.flatMap((part) =>
      part.split(placeholder).flatMap((piece, i) => (i ? [placeholder, piece] : [piece])),
    );
  const occurrences: Record<string, number> = {};
  return parts.map((part, i) => {
    const item = hyperTextItems.find(({ replaceWith }) => replaceWith === part);
    const nth = (occurrences[part] = (occurrences[part] ?? -1) + 1);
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
