import { fireEvent, render, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { expect, it, vi } from 'vitest';
import { ArrowBack, ArrowBackShadow, ArrowForWardShadow, IconSet, SvgIcons } from '.';

const { ArrowDown, ArrowForWard, ArrowUp, ICircular, IClose, IHeartEmpty, IHomeDelivery, IPromotionCode } = IconSet;
const { BackW13H9, ECouponSvg, HeartW20H18 } = SvgIcons;

function draw(icon: ReactElement) {
  const { container, unmount } = render(icon);
  const svg = container.querySelector('svg');
  const box = svg?.parentElement;
  const look = {
    canvas: [svg?.getAttribute('width'), svg?.getAttribute('height')].map(Number),
    transform: svg?.style.transform,
    box: box && Number.parseFloat(getComputedStyle(box).width),
    html: container.innerHTML,
  };
  unmount();
  return look;
}

// The thick arrow is drawn pointing left, the thin one pointing down.
it.each([
  ['back', () => <ArrowBack />, 'rotate(0deg)'],
  ['thin back', () => <ArrowBack thin />, 'rotate(90deg)'],
  ['forward', () => <ArrowForWard iconStyle={{ opacity: 0.5 }} />, 'rotate(180deg)'],
  ['thin forward', () => <ArrowForWard thin />, 'rotate(270deg)'],
  ['up', () => <ArrowUp />, 'rotate(90deg)'],
  ['thin up', () => <ArrowUp thin />, 'rotate(180deg)'],
  ['down', () => <ArrowDown />, 'rotate(270deg)'],
  ['thin down', () => <ArrowDown thin />, 'rotate(360deg)'],
  [
    'a fraction of a degree',
    () => <BackW13H9 size={16} style={{ transform: [{ rotate: '22.5deg' }] }} />,
    'rotate(112deg)',
  ],
  ['shadowed back', () => <ArrowBackShadow />, ''],
  ['shadowed forward', () => <ArrowForWardShadow />, 'rotate(180deg)'],
])('rotates the arrow: %s', (_, arrow, transform) => expect(draw(arrow()).transform).toBe(transform));

it.each([
  ['ArrowBack', () => <ArrowBack />, 32, [12.222222222222221, 20]],
  ['a thin ArrowBack', () => <ArrowBack thin type="min" />, 32, [16, 11]],
  ['IHeartEmpty', () => <IHeartEmpty type="max" />, 29, [24.07, 22.1444]],
  ['IHeartEmpty of an unknown size', () => <IHeartEmpty type="huge" />, 22, [18.26, 16.7992]],
  ['IClose', () => <IClose />, 18, [16, 16]],
  ['IPromotionCode', () => <IPromotionCode type="max" />, 24, [25, 24]],
  ['IHomeDelivery', () => <IHomeDelivery type="max" />, 31, [31, 23]],
])('fits %s into its box', (_, icon, box, canvas) => {
  const drawn = draw(icon());
  expect(drawn.box).toBe(box);
  expect(drawn.canvas).toEqual(canvas.map((length) => expect.closeTo(length, 6)));
});

it('is a labelled button if it has a press handler', () => {
  const press = vi.fn();
  render(<ArrowUp thin press={press} accessibilityLabel="Show less" />);
  fireEvent.click(screen.getByRole('button', { name: 'Show less' }));
  expect(press).toHaveBeenCalledOnce();
});

it('always fills the heart in red, and draws no dot for an unknown mode', () => {
  expect(draw(<HeartW20H18 size={20} color="blue" />).html).toContain('#FD2500');
  expect(draw(<ICircular mode="half" />).html).not.toContain('<circle');
});

it('ends the dashed line of a small coupon within its border', () => {
  const { html } = draw(<ECouponSvg size={16} />);
  const height = Number(/<rect[^>]* height="(\d+)"/.exec(html)?.[1]);
  const tear = Number(/M8\.0625 5\.75v([\d.]+)/.exec(html)?.[1]);
  expect(5.75 + tear).toBeLessThan(4.75 + height);
});
