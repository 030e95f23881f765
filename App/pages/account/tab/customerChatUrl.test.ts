import { expect, it, onTestFinished } from 'vitest';
import { setAppLang } from '@/services/http/language';
import { store } from '@/store';
import BaseActions from '@/store/base/slice';
import { deviceStorage } from '../../../../tests/memory';
import { customerChatUrl } from './customerChatUrl';

const CHAT = 'https://chat.larchmart.example/zh-hk/talk/zh-hk/';
const USUAL = /\?embedded=1&device=android&appkey=[^&]+&ssokey=[^&]+&clientId=phone&name=A%26B%20Chan&email=a%40b\.hk$/;

it.each([
  [
    'EN',
    { ENABLE_AI_OMNICHAT: true, OMNICHAT_URL: CHAT },
    /example\/en\/talk\/zh-hk\/\?name=A%26B%20Chan&email=a%40b\.hk$/,
  ],
  ['ZT', { ENABLE_AI_OMNICHAT: true, OMNICHAT_URL: `${CHAT}?v=1` }, /zh-hk\/\?v=1&name=A%26B%20Chan&email=a%40b\.hk$/],
  ['EN', {}, USUAL],
  ['EN', { ENABLE_AI_OMNICHAT: true, ENABLE_OMNICHAT_NUVI: true }, USUAL],
  ['EN', { ENABLE_OMNICHAT_NUVI: true, OMNICHAT_URL_NUVI: CHAT }, /example\/en\/talk\/zh-hk\/$/],
] as const)('builds the chat URL in %s with %o', async (lang, config, expected) => {
  setAppLang(lang);
  onTestFinished(() => setAppLang('EN'));
  deviceStorage.set('OmniChat_uuid', 'phone');
  store.dispatch(BaseActions.getBuConfigFromCmsSuccess({ config }));
  store.dispatch(BaseActions.setProfileInfo({ uid: '1', name: 'A&B Chan', defaultAddress: { email: 'a@b.hk' } }));
  expect(await customerChatUrl()).toMatch(expected);
});
