import { Children, createElement, type ReactNode } from 'react';
import { Text } from 'react-native';

type Render = (props: { children?: ReactNode }, ref: unknown) => ReactNode;

const isString = (part: ReactNode) => typeof part === 'string' || typeof part === 'number';

function separate(children: ReactNode) {
  // React replaces the whole content of an element that contains only a string.
  if (!Array.isArray(children)) return children;
  const parts = Children.toArray(children);
  if (parts.every(isString)) return parts.join('');
  return Children.map(children, (part: ReactNode) => (isString(part) ? createElement('span', undefined, part) : part));
}

/**
 * Keeps texts correct while the browser translates the page. A translation replaces text nodes, but React keeps
 * updating the original ones: a product card would show another product's name, and removing such a node would crash
 * the screen. Strings next to other parts of a text therefore get their own element.
 */
export function allowTranslation() {
  const text = Text as unknown as { render: Render };
  const { render } = text;
  text.render = (props, ref) => render({ ...props, children: separate(props.children) }, ref);
}
