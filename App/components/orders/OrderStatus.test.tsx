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
])('shows the status %s as "%s"', (status, text) => {
  render(<OrderStatus status={status} />);
  expect(screen.getByText(text)).toBeDefined();
});
