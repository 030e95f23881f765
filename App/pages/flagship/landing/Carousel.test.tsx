/*
 * Renders the carousel on a screen inside the app's wrapper, presses its counter and checks the
 * banners that are handed to navigation.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { App } from '../../../../tests/app';
import { Screens } from '../../../../tests/Screens';
import { Carousel } from './Carousel';

it('counts its banners, and opens the page with all promotions', async () => {
  // The mock records the call without opening a page.
  const navigate = vi.spyOn(NavigationService, 'navigate').mockReturnValue();
  // The second banner has nothing but a uid, which shows that a banner without a link or picture
  // still counts and is still passed on.
  const banners = [
    { uid: 'a', title: 'Tea week', picture: 'https://media.example/a.jpg', link: 'https://shop.example/tea' },
    { uid: 'b' },
  ];
  // Carousel calls useIsFocused, which needs a surrounding navigator.
  const Page = () => <Carousel itemList={banners} width={300} height={100} showCountView />;
  render(<Screens of={{ Page }} />, { wrapper: App });
  fireEvent.click(await screen.findByText('1 / 2'));
  // A page of another site is an external URL.
  const target = { params: { contentType: 'EXURL', value: 'https://shop.example/tea', label: 'Tea week' } };
  expect(navigate).toHaveBeenCalledWith('NewPromotionIndex', {
    items: {
      itemIndicator: [
        expect.objectContaining({ url: 'https://media.example/a.jpg', targetConfigV2: { en: target, zt: target } }),
        expect.objectContaining({ id: 'b' }),
      ],
    },
  });
});
