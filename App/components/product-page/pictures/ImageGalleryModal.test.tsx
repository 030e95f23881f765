import { fireEvent, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { TestIds } from '@/utils/testIds';
import { advanceTime, renderUnderOverlays } from '../../../../tests/overlays';
import { showImageGalleryModal, type GalleryEntry } from './ImageGalleryModal';

const film = vi.hoisted(() => vi.fn());
vi.mock('@/platform/video/VideoFilePlayer', () => ({
  VideoFilePlayer: ({ uri, isPlaying }: { uri: string; isPlaying: boolean }) => {
    film(uri, isPlaying);
    return null;
  },
}));

const entry = (index: number, videoUrl?: string): GalleryEntry => ({
  url: '',
  width: 390,
  height: 390,
  props: { source: { uri: `https://media.example/${index}` }, index, ...(videoUrl && { videoUrl }) },
});
const dots = () => screen.queryAllByRole('button', { name: /^Picture/ });

it('closes once, and notifies the caller only if the shopper closed it', async () => {
  renderUnderOverlays(null);
  const onRequestClose = vi.fn();
  const close = showImageGalleryModal({ imagesUrls: [entry(0), entry(1), entry(2)], onRequestClose });
  await advanceTime(0);
  expect(dots()).toHaveLength(3);
  expect(dots()[0]).toHaveAttribute('aria-current', 'true');
  fireEvent.click(screen.getByTestId(TestIds.btnAdditionalComponentsImagegallerymodalTouchableWithoutFeedback1));
  await advanceTime(0);
  close();
  expect(dots()).toHaveLength(0);
  expect(onRequestClose).toHaveBeenCalledOnce();

  showImageGalleryModal({ imagesUrls: [entry(0)], onRequestClose })();
  expect(onRequestClose).toHaveBeenCalledOnce();
});

it('plays only the video that is in view', async () => {
  renderUnderOverlays(null);
  const close = showImageGalleryModal({
    imagesUrls: [entry(0, 'https://media.example/a.mp4'), entry(1, 'https://media.example/b.mp4')],
  });
  await advanceTime(100);
  const playing = () => Object.fromEntries(film.mock.calls as [string, boolean][]);
  expect(playing()).toEqual({ 'https://media.example/a.mp4': true, 'https://media.example/b.mp4': false });
  fireEvent.click(dots()[1]!);
  await advanceTime(100);
  expect(playing()).toEqual({ 'https://media.example/a.mp4': false, 'https://media.example/b.mp4': true });
  close();
});
