import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { FormApi } from '@/services/forms/FormApi';
import type { CaptchaChallenge } from '@/services/forms/records';
import { store } from '@/store';
import { TestProviders } from '../../../tests/TestProviders';
import { CaptchaComponent } from './CaptchaComponent';

it('keeps the latest image when an earlier one arrives after it', async () => {
  const answers: ((challenge: CaptchaChallenge) => void)[] = [];
  vi.spyOn(FormApi, 'getCaptcha').mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  const onChange = vi.fn();
  render(
    <TestProviders store={store}>
      <CaptchaComponent labelRequired="Letters" index={0} onChange={onChange} />
    </TestProviders>,
  );
  fireEvent.click(screen.getByRole('button'));
  await vi.waitFor(() => expect(answers).toHaveLength(2));
  await act(async () => answers[1]?.({ token: 'second', image: '' }));
  await act(async () => answers[0]?.({ token: 'first', image: '' }));
  expect(onChange.mock.calls).toEqual([['second|', 0]]);
});
