import { render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import '@/store';
import { OrderStatus } from './OrderStatus';

it.each([
  ['Failed', 'Cancelled'],
  ['No Show', 'Cancelled'],
  ['Delivered', 'Completed'],
  ['Collected', 'Completed'],
  ['Ready For Pick Up', 'Ready to collect'],
  ['Picking', 'Processing'],
  [undefined, 'Processing'],
])('an order that is %s reads "%s"', (status, text) => {
  render(<OrderStatus status={status} />);
  expect(screen.getByText(text)).toBeDefined();
});
