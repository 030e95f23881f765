import { fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';
import { expect, it, vi } from 'vitest';
import '@/store';
import { CheckBoxK7 } from './CheckBoxK7';

it.each([
  ['its label and product count', { count: 3 }, 'Oolong3', true],
  ['no count without products', { count: 0 }, 'Oolong', true],
  ['that it is not available', { count: 3, disabled: true }, 'Unavailable3', false],
  ['its children instead of the label', { count: 3, children: <Text>Tea</Text> }, 'Tea', true],
])('shows %s', (_, props, text, isTold) => {
  const onPress = vi.fn();
  render(<CheckBoxK7 label="Oolong" value="O1" onPress={onPress} {...props} />);
  const box = screen.getByRole('checkbox');
  expect(box).toHaveTextContent(text);
  fireEvent.click(box);
  expect(onPress.mock.calls).toEqual(isTold ? [['O1']] : []);
});
