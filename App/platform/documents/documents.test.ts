import { Platform } from 'react-native';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { deleteDocuments, fetchDocument, openDownload } from './index.ts';

type Headers = Record<string, string>;

/** Mock file system and network, where each URL returns a status or redirects to another URL. */
const phone = vi.hoisted(() => ({
  net: {} as Record<string, string | number>,
  asked: [] as [address: string, headers: Headers][],
  files: new Set<string>(),
  opened: [] as string[],
}));
vi.mock('react-native-blob-util', () => ({
  default: {
    config: ({ path }: { path: string }) => ({
      fetch(_: string, address: string, headers: Headers) {
        phone.asked.push([address, headers]);
        phone.files.add(path);
        const answer = phone.net[address] ?? 404;
        const info = typeof answer === 'string' ? { status: 302, headers: { location: answer } } : { status: answer };
        let cancel = () => {};
        const response = new Promise((resolve, reject) => {
          cancel = () => reject(new Error('canceled'));
          if (answer !== LOST) resolve({ info: () => ({ headers: {}, ...info }) });
        });
        return Object.assign(response, { cancel, progress: () => response });
      },
    }),
    fs: {
      dirs: { CacheDir: '/cache', LegacyDownloadDir: '/downloads' },
      stat: async () => ({ size: '2048' }),
      exists: async (path: string) => phone.files.has(path),
      cp: async (_: string, path: string) => void phone.files.add(path),
      unlink: async (folder: string) =>
        phone.files.forEach((path) => path.startsWith(folder) && phone.files.delete(path)),
    },
    MediaCollection: {
      async copyToMediaStore({ name }: { name: string }) {
        phone.files.add(`/downloads/${name}`);
        return `content://downloads/${name}`;
      },
    },
    android: { actionViewIntent: async (...file: string[]) => void phone.opened.push(file.join(' ')) },
  },
}));
vi.mock('react-native', () => ({
  Platform: { OS: 'android', Version: 35 },
  PermissionsAndroid: { request: async () => 'granted' },
}));

const PAGE = 'https://k7.example/receipt';
/** The status of a request whose connection is lost. */
const LOST = 0;
const headers = { Authorization: 'Bearer secret', 'User-Agent': 'ZUVAR' };
const { Authorization: _, ...withoutToken } = headers;

beforeEach(() => {
  Object.assign(phone, { net: {}, asked: [], opened: [] });
  phone.files.clear();
});

describe('the token in a redirect', () => {
  it.each([
    ['/files/1.pdf', 'https://k7.example/files/1.pdf', headers],
    ['https://media.example/1.pdf', 'https://media.example/1.pdf', withoutToken],
    ['http://k7.example/1.pdf', 'http://k7.example/1.pdf', withoutToken],
  ])('is only sent to the same origin: %s', async (location, next, sent) => {
    phone.net = { [PAGE]: location, [next]: 200 };
    expect((await fetchDocument(PAGE, headers)).status).toBe(200);
    expect(phone.asked).toEqual([
      [PAGE, headers],
      [next, sent],
    ]);
  });

  it('is not sent again after a redirect back to the first origin', async () => {
    phone.net = { [PAGE]: 'https://media.example/1', 'https://media.example/1': `${PAGE}?2`, [`${PAGE}?2`]: 200 };
    await fetchDocument(PAGE, headers);
    expect(phone.asked.at(-1)).toEqual([`${PAGE}?2`, withoutToken]);
  });
});

it('stops at a redirect loop, and deletes the file', async () => {
  phone.net = { [PAGE]: PAGE };
  await expect(fetchDocument(PAGE, headers)).rejects.toThrow();
  expect([...phone.files]).toEqual([]);
});

it('gives up if the connection is lost, and deletes the file', async () => {
  vi.useFakeTimers();
  phone.net = { [PAGE]: LOST };
  const failure = expect(fetchDocument(PAGE, headers)).rejects.toThrow('canceled');
  await vi.advanceTimersByTimeAsync(60_000);
  vi.useRealTimers();
  await failure;
  expect([...phone.files]).toEqual([]);
});

it('copies a document to the downloads, but never over an existing file', async () => {
  phone.net = { [PAGE]: 200 };
  const document = await fetchDocument(PAGE, headers);
  expect(document.size).toBe(2048);
  expect(await document.copyToDownloads('A.pdf')).toBe('content://downloads/A.pdf');
  await expect(document.copyToDownloads('A.pdf')).rejects.toThrow(/unique file/i);
  await document.remove();
  expect([...phone.files]).toEqual(['/downloads/A.pdf']);
});

it('deletes what is left in the cache at a logout, but not what was saved', async () => {
  phone.net = { [PAGE]: 200 };
  await (await fetchDocument(PAGE, headers)).copyToDownloads('A.pdf');
  expect(phone.files.size).toBe(2);
  await deleteDocuments();
  expect([...phone.files]).toEqual(['/downloads/A.pdf']);
});

it('saves and opens a document under its own name on Android 9', async () => {
  vi.spyOn(Platform, 'Version', 'get').mockReturnValue(28);
  phone.net = { [PAGE]: 200 };
  const location = await (await fetchDocument(PAGE, headers)).copyToDownloads('June (1).pdf');
  await openDownload(location ?? '');
  expect(phone.opened).toEqual(['/downloads/June (1).pdf application/pdf']);
});

it.each([
  ['content://downloads/1', 'content://downloads/1'],
  ['file:///data/secrets/../A.pdf', '/downloads/A.pdf'],
])('opens the location %s as %s', async (location, path) => {
  await openDownload(location);
  expect(phone.opened).toEqual([`${path} application/pdf`]);
});
