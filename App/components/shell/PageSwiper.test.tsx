import { fireEvent, render, screen } from '@testing-library/react';
import { Fragment, type ReactNode } from 'react';
import { Text } from 'react-native';
import type { CarouselRef } from 'react-native-reanimated-carousel';
import { expect, it, vi } from 'vitest';
import { App } from '../../../tests/app';
import { PageSwiper } from './PageSwiper';

/** Turns at once. */
vi.mock('react-native-reanimated-carousel', async () => {
  const { useImperativeHandle } = await import('react');
  interface Props {
    ref: React.Ref<Pick<CarouselRef, 'scrollTo'>>;
    onSnapToItem: (index: number) => void;
    data: readonly number[];
    renderItem: (page: { item: number }) => ReactNode;
  }
  return {
    Carousel({ ref, onSnapToItem, data, renderItem }: Props) {
      useImperativeHandle(ref, () => ({ scrollTo: ({ index }) => onSnapToItem(index) }));
      return data.map((item) => <Fragment key={item}>{renderItem({ item })}</Fragment>);
    },
  };
});

it.each([
  [true, ['Previous', 'Previous', 'Next'], [2, 1, 2]],
  [false, ['Next', 'Next', 'Previous'], [1, 2, 1]],
])('steps from page to page, in a circle: %s', (loop, steps, pages) => {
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
  for (const name of steps) fireEvent.click(screen.getByRole('button', { name }));
  expect(turned).toEqual(pages);
});
