import { expect, it } from 'vitest';
import { complete } from './prepare.mjs';

it('adds missing settings, and keeps all others', () => {
  const example = {
    trackingUrl: '',
    scanAndGo: { test: '' },
    hosts: { UAT: { app: '' }, PROD: { app: '', commerce: '' } },
  };
  const own = {
    trackingURL: 'https://tracking.example',
    scanAndGo: 'https://stores.example/',
    hosts: { PROD: { app: 'https://app.example' }, NEXT: {} },
  };
  expect(complete(example, own)).toEqual({
    trackingURL: 'https://tracking.example',
    trackingUrl: '',
    scanAndGo: 'https://stores.example/',
    hosts: { UAT: { app: '' }, PROD: { app: 'https://app.example', commerce: '' }, NEXT: {} },
  });
});
