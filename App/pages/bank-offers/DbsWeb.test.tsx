import { render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { NavigationService } from '@/navigation/NavigationService';
import { App } from '../../../tests/app';
import { Screens } from '../../../tests/Screens';
import DbsWeb from './DbsWeb';

let arrive: (state: { url: string }) => void = () => {};
vi.mock('@/components/web-view/WebPage', () => ({
  WebPage: ({ onNavigationStateChange }: { onNavigationStateChange: typeof arrive }) => {
    arrive = onNavigationStateChange;
    return 'bank';
  },
}));
const goHome = vi.spyOn(NavigationService, 'popToHomeTab').mockReturnValue(undefined);
const open = (redirectUrl: string) =>
  render(
    <App>
      <Screens of={{ DbsWeb }} params={{ redirectUrl, dbsReturnUrl: 'https://a.example/x,https://a.example/back' }} />
    </App>,
  );

it('goes to the home page after the bank has redirected back, and loads no insecure page', () => {
  open('https://bank.example');
  for (const url of ['https://bank.example', 'https://a.example/back?more', 'https://a.example/back']) arrive({ url });
  expect(goHome).not.toHaveBeenCalled();
  arrive({ url: 'https://a.example/shop' });
  expect(goHome).toHaveBeenCalledTimes(1);
  open('http://bank.example');
  expect(screen.getAllByText('bank')).toHaveLength(1);
});
