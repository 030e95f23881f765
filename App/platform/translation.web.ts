import {
  Children,
  cloneElement,
  createElement,
  Fragment,
  isValidElement,
  type ReactElement,
  type ReactNode,
} from 'react';
import { Text } from 'react-native';

type Props = { children?: ReactNode };
type Render = (props: Props, ref: unknown) => ReactNode;

const isString = (part: ReactNode) => typeof part === 'string' || typeof part === 'number';
const isFragment = (part: ReactNode): part is ReactElement<Props> => isValidElement(part) && part.type === Fragment;

const wrapStrings = (children: ReactNode): ReactNode =>
  Children.map(children, (part: ReactNode) => {
    if (isFragment(part)) return cloneElement(part, undefined, wrapStrings(part.props.children));
    return isString(part) ? createElement('span', undefined, part) : part;
  });

function wrapChildren(children: ReactNode) {
  // React replaces the whole content of an element that contains only a string.
  if (!Array.isArray(children) && !isFragment(children)) return children;
  const parts = Children.toArray(children);
  return parts.every(isString) ? parts.join('') : wrapStrings(children);
}

/**
 * Keeps texts correct while the browser translates the page. A translation replaces text nodes, but React keeps
 * updating the original ones: a product card would show another product's name, and removing such a node would crash
 * the screen. Strings next to other parts of a text therefore get their own element. This does not work for strings
 * that a component returns.
 */
export function allowTranslation() {
  const text = Text as unknown as { render: Render };
  const { render } = text;
  text.render = (props, ref) => render({ ...props, children: wrapChildren(props.children) }, ref);
}
