import { act, fireEvent, render, screen } from '@testing-library/react';
import { Pressable, Text } from 'react-native';
import { expect, it } from 'vitest';
import { App } from '../../../tests/app';
import { PageSwiper } from './PageSwiper';

it.each([
  [true, ['Previous', 'Previous', 'Next'], [2, 1, 2]],
  [false, ['Next', 'Next', 'Previous'], [1, 2, 1]],
])('turns the pages with its buttons (loop: %s)', async (loop, steps, pages) => {
  const turned: number[] = [];
  render(
    <App>
      <PageSwiper
        loop={loop}
        showsButtons
        prevButton={<Text>‹</Text>}
        nextButton={<Text>›</Text>}
        onIndexChanged={(page) => turned.push(page)}
      >
        {['a', 'b', 'c'].map((page) => (
          <Text key={page}>{page}</Text>
        ))}
      </PageSwiper>
    </App>,
  );
  expect(screen.getAllByRole('button')).toHaveLength(loop ? 2 : 1);
  for (const name of steps) await act(async () => fireEvent.click(screen.getByRole('button', { name })));
  expect(turned).toEqual(pages);
});

it('leaves the focus on a button outside when it turns back to a page', async () => {
  render(
    <App>
      <PageSwiper showsButtons prevButton={<Text>‹</Text>} nextButton={<Text>›</Text>}>
        {['a', 'b'].map((page) => (
          <Pressable key={page} role="button">
            <Text>{page}</Text>
          </Pressable>
        ))}
      </PageSwiper>
    </App>,
  );
  const next = screen.getByRole('button', { name: 'Next' });
  screen.getByRole('button', { name: 'a' }).focus();
  await act(async () => fireEvent.click(next));
  next.focus();
  await act(async () => fireEvent.click(next));
  expect(next).toHaveFocus();
});
