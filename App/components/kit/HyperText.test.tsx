import { render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it } from 'vitest';
import { HyperText } from './HyperText';

const onPress = () => undefined;

it.each([
  [
    '{R1} or {R2} now',
    [
      { text: 'Log in', replaceWith: '{R1}', onPress },
      { text: 'Join', replaceWith: '{R2}', onPress },
    ],
    'Log in or Join now',
    ['Log in', 'Join'],
  ],
  ['{R1} and {R1}', [{ text: 'here', replaceWith: '{R1}', onPress, replaceIndexs: [1] }], 'here and here', ['here']],
  ['nothing to tap', [], '', []],
])('renders "%s" with its links, or nothing if it has none', (text, hyperTextItems, shown, links) => {
  const { container } = render(
    <Text>
      <HyperText text={text} hyperTextItems={hyperTextItems} />
    </Text>,
  );
  expect(container.textContent).toBe(shown);
  expect(screen.queryAllByRole('link').map(({ textContent }) => textContent)).toEqual(links);
});
