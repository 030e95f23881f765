import RenderHTML, {
  type CustomBlockRenderer,
  type CustomTagRendererRecord,
  type HTMLElementModelRecord,
  type MixedStyleDeclaration,
} from '@native-html/render';
import { useEffect, useMemo, useRef, useState } from 'react';
import { font, palette, special, textStyles } from '@/components/theme';
import { followLink } from './followLink';
import { Image } from './image';

type Looks = Readonly<Record<string, MixedStyleDeclaration>>;
interface Props {
  html: string;
  width: number;
  /** By default a link leads where those of all the shop's texts lead. */
  onLink?: (href: string) => void;
  /** Laid over the usual look of the text. */
  style?: MixedStyleDeclaration;
  /** Looks of some elements, by their names and by their classes. Both must stay the same. */
  tags?: Looks;
  classes?: Looks;
  /** Elements that the caller draws, and those among them that are left out otherwise. Both must stay the same. */
  renderers?: CustomTagRendererRecord;
  elements?: HTMLElementModelRecord;
}

/** Draws HTML from the server with the app's own texts and pictures: nothing in it can run, or lead away untapped. */
export function HtmlText({
  html,
  width,
  onLink = followLink,
  style,
  tags,
  classes,
  renderers = ownRenderers,
  elements,
}: Props) {
  const follow = useRef(onLink);
  useEffect(() => void (follow.current = onLink));
  // The text is read again whenever one of these is another one.
  const base = useMemo(() => ({ ...baseStyle, ...style }), [style]);
  const looks = useMemo(() => (tags ? { ...tagsStyles, ...tags } : tagsStyles), [tags]);
  const [links] = useState(() => ({ a: { onPress: (_: unknown, href: string) => follow.current(href) } }));
  const source = useMemo(() => ({ html }), [html]);
  return (
    <RenderHTML
      source={source}
      contentWidth={width}
      baseStyle={base}
      tagsStyles={looks}
      classesStyles={classes}
      systemFonts={systemFonts}
      renderers={renderers}
      customHTMLElementModels={elements}
      renderersProps={links}
    />
  );
}

/** A picture as large as it is, or as the text is wide. */
const HtmlImage: CustomBlockRenderer = ({ tnode }) => {
  const { src, width, height, alt } = tnode.attributes;
  const [size, setSize] = useState({ width: Number(width) || 0, height: Number(height) || 0 });
  return (
    <Image
      source={{ uri: src }}
      accessibilityLabel={alt}
      onLoad={({ source }) => setSize(source)}
      style={{ width: size.width || '100%', maxWidth: '100%', aspectRatio: size.width / size.height || undefined }}
    />
  );
};
const ownRenderers = { img: HtmlImage };

const bold = { ...font('Roboto-Bold'), fontWeight: 'normal' } as const;
const baseStyle = { ...textStyles.body, color: special.black };
const tagsStyles = { b: bold, strong: bold, a: { color: palette.brand }, p: { marginTop: 0, marginBottom: 8 } };
const systemFonts = ['Roboto-Regular', 'Roboto-Bold', 'Rubik-Regular', 'Rubik-Medium', 'Rubik-Light', 'Rubik-Bold'];
