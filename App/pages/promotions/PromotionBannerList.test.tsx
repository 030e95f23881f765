import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it } from 'vitest';
import { recorder } from '@/platform/recorder';
import { FirebaseAnalytics } from '@/platform/sdk/analytics';
import { App } from '../../../tests/app';
import { openSandbox } from '../../../tests/sandbox';
import { PromotionBannerList } from './PromotionBannerList';

openSandbox();
void FirebaseAnalytics.setCollectionEnabled(true);

it('logs which advertisement was tapped, and its position', () => {
  const link = { label: 'Tea week', params: { contentType: 'PDP', value: '' } };
  const advertisement = {
    id: '1',
    uri: { en: 'https://ads.example/tea.png', zt: '' },
    targetConfigV2: { en: link, zt: link },
    onClickEvent: 'https://ads.example/click?l=7',
    onShowEvent: 'https://ads.example/show?l=7',
    accessToken: 'token',
    creative_name: 'Tea for two',
    page_category: 'Promotion',
    page_index: 2,
  };
  render(<PromotionBannerList ref={null} data={[advertisement]} lang="en" onScroll={() => {}} />, { wrapper: App });
  fireEvent.click(screen.getByRole('button', { name: 'Tea week' }));
  const reported = recorder.list('Firebase Analytics').filter(({ call }) => call === 'select_vantro_promotion');
  expect(reported.map(({ details }) => details[0])).toMatchObject([
    { creative_slot: 'promotion_promotion_2', promotion_name: 'Tea for two' },
  ]);
});
