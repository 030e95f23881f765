import { Linking } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import { checkAvaliableMaps, openInMap } from './mapApps.ts';

const opened: string[] = [];
let refused = '';
beforeEach(() => {
  opened.length = 0;
  refused = '';
  vi.spyOn(Linking, 'openURL').mockImplementation(async (link) => {
    opened.push(link);
    if (refused && link.startsWith(refused)) throw new Error('No app for it');
  });
});

it('lists the installed map apps, without those that cannot be checked', async () => {
  vi.spyOn(Linking, 'canOpenURL').mockImplementation(async (link) => {
    if (link.startsWith('androidamap')) throw new Error('Not declared');
    return !/^(qqmap|comgoogle)/.test(link);
  });
  expect((await checkAvaliableMaps()).map(({ name }) => name)).toEqual([
    'storeLocator.google',
    'storeLocator.baidu',
    'storeLocator.ownMap',
  ]);
});

it.each([
  ['google.maps://', '12 Quay & Pier', '', ['geo://0,0/?q=12%20Quay%20%26%20Pier']],
  ['google.maps://', undefined, '', ['geo://0,0?q=22.3,114.2']],
  ['google.maps://', undefined, 'geo', ['geo://0,0?q=22.3,114.2', 'google.maps://']],
  ['baidumap://map', '12 Quay', '', ['baidumap://map']],
  ['maps://', '12 Quay', '', ['maps://?daddr=22.3,114.2']],
  ['comgooglemaps://', '12 Quay', '', ['comgooglemaps://?daddr=22.3,114.2']],
])('opens the right links for %s and the street %s', async (link, street, refusal, links) => {
  refused = refusal;
  await openInMap({ link, name: '', package_name: '' }, { street, latitude: 22.3, longitude: 114.2 });
  expect(opened).toEqual(links);
});
