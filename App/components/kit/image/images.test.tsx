import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { PixelRatio, Text } from 'react-native';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { TelemetryFacade } from '@/analytics/telemetry/TelemetryFacade';
import { EnvConfig } from '@/config/EnvConfig';
import BaseActions from '@/store/base/slice';
import { Image, ImageBackground, ProductImage, ResizedImage, WkImage } from '.';
import { store } from '../../../../tests/app';
import { fitWithoutEnlarging } from './WkImage';

let environment = 'UAT';
vi.mock('@/config/EnvConfig', async (original) => ({ ...(await original<object>()), getEnv: () => environment }));

const answers: ((size: { width: number; height: number }) => void)[] = [];
vi.mock('@/platform/images/imageSize', () => ({ imageSize: () => new Promise((resolve) => answers.push(resolve)) }));

const MEDIA = 'https://media.example';
beforeEach(() => {
  environment = 'UAT';
  EnvConfig.HYBRIS_K7_URL = 'https://api.example';
  EnvConfig.HYBRIS_K7_MEDIA_URL = MEDIA;
  vi.spyOn(PixelRatio, 'get').mockReturnValue(3);
});

const sources = () => Array.from(document.querySelectorAll('img'), (img) => img.getAttribute('src'));
const box = { width: 100, height: 50 };

describe('the URL that an image is requested from', () => {
  const inline = 'data:image/png;base64,AAAA';
  it.each([
    ['UAT', '/a.jpg', `${MEDIA}/a.jpg?imageresize=300_150`],
    ['UAT', `${MEDIA}/a.jpg?v=1`, `${MEDIA}/a.jpg?v=1&imageresize=300_150`],
    ['UAT', `${MEDIA}https://other.example/a.jpg`, 'https://other.example/a.jpg?imageresize=300_150'],
    ['UAT', inline, inline],
    ['UAT', 'blob:https://app.example/1', 'blob:https://app.example/1'],
    ['PROD', 'https://other.example/a.jpg', 'https://other.example/a.jpg'],
    ['PROD', '//other.example/a.jpg', 'https://other.example/a.jpg'],
    ['PROD', ' https://other.example/a.jpg ', 'https://other.example/a.jpg'],
    ['PROD', 'http://other.example/a.jpg', 'https://other.example/a.jpg'],
    ['PROD', 'https://MEDIA.example:443/a.jpg', 'https://MEDIA.example:443/a.jpg?imageresize=300_150'],
    ['PREPROD', 'https://api.example/a.jpg', 'https://api.example/a.jpg?imageresize=300_150'],
    ['UAT', '', undefined],
  ])('%s: %s', (name, uri, expected) => {
    environment = name;
    render(<Image source={{ uri }} style={box} />);
    expect(sources()[0]).toBe(expected);
  });

  it("is the bundler's for a bundled image, whether that is a string or an object", () => {
    const record = { uri: '/assets/a.svg', width: 24, height: 24, toString: () => '/assets/a.svg' };
    for (const picture of [record, '/assets/a.svg'] as unknown as number[])
      render(<Image source={picture} style={box} />);
    render(<WkImage url={record as unknown as number} />);
    expect(sources()).toEqual(Array(3).fill('/assets/a.svg'));
  });

  it('must be absolute for a ResizedImage, unless webp is off', () => {
    render(<ResizedImage source={{ uri: '/a.jpg' }} style={box} />);
    expect(sources()).toEqual([]);
    render(<ResizedImage source={{ uri: '/a.jpg' }} webp={false} style={box} />);
    expect(sources()).toEqual(['/a.jpg']);
  });
});

it.each([
  [{ width: '100%', aspectRatio: 2 }, '1170_900'],
  [{ width: 100, aspectRatio: 2 }, '300_900'],
] as const)('requests an image once, when its size is known: %o', async (style, size) => {
  const onLayout = vi.fn();
  render(<Image source={{ uri: '/a.jpg' }} style={style} onLayout={onLayout} />);
  expect(sources()).toEqual([]);
  await waitFor(() => expect(sources()).toEqual([`${MEDIA}/a.jpg?imageresize=${size}`]));
  expect(onLayout).toHaveBeenCalled();
});

it('reports the outcome of a load before it calls onLoad or onError', () => {
  const events: unknown[] = [];
  vi.spyOn(TelemetryFacade, 'reportImageLoad').mockImplementation((report) => void events.push(report));
  const record = (what: string) => () => void events.push(what);
  for (const uri of ['/a.jpg', 'https://other.example/a.jpg'])
    render(<Image source={{ uri }} style={box} onLoad={record('onLoad')} onError={record('onError')} />);
  const [first, second] = document.querySelectorAll('img');
  if (first) fireEvent.load(first);
  if (second) fireEvent.error(second);
  expect(events).toEqual([
    { outcome: 'loaded', hostBucket: 'hybris' },
    'onLoad',
    { outcome: 'error', hostBucket: 'other' },
    'onError',
  ]);
});

it('renders children over the image, and tints the image', () => {
  render(
    <ImageBackground source={{ uri: '/a.jpg' }} tintColor="red" style={box}>
      <Text>Fresh today</Text>
    </ImageBackground>,
  );
  expect(screen.getByText('Fresh today')).toBeVisible();
  expect(document.querySelector('feFlood')).toHaveAttribute('flood-color', 'red');
});

describe('a product image', () => {
  it.each([
    [400, 200, 100, 50],
    [300, 600, 50, 100],
    [50, 80, 50, 80],
    [100, 50, 100, 50],
    [0, 0, 100, 100],
  ])('of %i x %i pixels is rendered as %i x %i in a box of 100', (w, h, width, height) =>
    expect(fitWithoutEnlarging({ w, h }, 100, 100)).toEqual({ width, height }),
  );

  it('never uses the size of the previous product in its row', async () => {
    const drawn = () => sources().filter((source) => source?.startsWith(MEDIA));
    const { rerender } = render(<WkImage url="/wide.jpg" />);
    rerender(<WkImage url="/tall.jpg" />);
    answers[0]?.({ width: 400, height: 200 });
    await Promise.resolve();
    expect(drawn()).toEqual([]);
    answers[1]?.({ width: 200, height: 400 });
    await waitFor(() => expect(drawn()).toEqual([`${MEDIA}/tall.jpg?imageresize=150_300`]));
  });

  it("has the shop's own placeholder, if there is one", () => {
    render(<ProductImage uri="/a.jpg" style={box} />);
    expect(sources()).not.toContain(`${MEDIA}/bag.svg`);
    store.dispatch(BaseActions.setAppMessage([{ messageCode: 'DEFAULT_IMAGE', message: '/bag.svg' }]));
    render(<ProductImage uri="/a.jpg" style={box} />);
    expect(sources()).toContain(`${MEDIA}/bag.svg`);
  });

  it('is a button only if it has onPress', () => {
    const open = vi.fn();
    render(<WkImage url="/a.jpg" />);
    expect(screen.queryByRole('button')).toBeNull();
    render(<WkImage url="/a.jpg" accessibilityLabel="Milk" onPress={open} />);
    fireEvent.click(screen.getByRole('button', { name: 'Milk' }));
    expect(open).toHaveBeenCalledOnce();
  });
});
