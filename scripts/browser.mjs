// Finds a Chromium for the browser journeys: the one named in `CHROMIUM`, an installed one, or one that it installs.
import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { chromium } from '@playwright/test';
import { stop } from './prepare.mjs';

const { platform, env } = process;
const launchOptions = {
  // The headless shell opens no window, which makes it faster. It has no camera.
  linux: ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'].map(
    (name) => `/usr/bin/${name}`,
  ),
  darwin: ['Google Chrome', 'Chromium'].map((name) => `/Applications/${name}.app/Contents/MacOS/${name}`),
  win32: [env.PROGRAMFILES, env['PROGRAMFILES(X86)'], env.LOCALAPPDATA].map(
    (folder) => `${folder}\\Google\\Chrome\\Application\\chrome.exe`,
  ),
};

export const findBrowser = ({ hasCamera = false } = {}) =>
  [env.CHROMIUM, chromium.executablePath(), ...(launchOptions[platform] ?? [])].find(
    (path) => path && existsSync(path) && !(hasCamera && path.endsWith('shell')),
  );

/** Opens the shop as for a returning shopper, without the welcome and the tour of the first launch. */
export const returning = (page) =>
  page.addInitScript(() => {
    // Sandboxed iframes, such as the one that opens a bank's page, can't use localStorage.
    if (window !== top) return;
    if (localStorage.getItem('persist:primary')) return;
    localStorage.setItem('reducerVersion', '1.0');
    localStorage.setItem('ShowSwipeAndEditTutorial1', 'false');
    const known = {
      newCustomerFlag: false,
      deliveryFilter: false,
      hasShownMyListTutor: true,
      isFirstAccessHomePage: false,
    };
    localStorage.setItem('persist:primary', JSON.stringify({ base: JSON.stringify(known) }));
  });

export function ensureBrowser() {
  if (findBrowser({ hasCamera: true })) return;
  console.log('Installing a browser for the journeys...');
  const run = (command, ...args) =>
    spawnSync(command, args, {
      stdio: ['ignore', 'ignore', 'inherit'],
      shell: platform === 'win32',
      env: { ...env, DEBIAN_FRONTEND: 'noninteractive' },
    }).status === 0;
  // Without this font, Chinese is rendered as boxes.
  const debian =
    existsSync('/etc/debian_version') &&
    process.getuid?.() === 0 &&
    run('apt-get', 'update') &&
    run('apt-get', 'install', '-y', '--no-install-recommends', 'chromium', 'chromium-headless-shell', 'fonts-noto-cjk');
  if (!debian) run('npx', 'playwright', 'install', 'chromium');
  if (!findBrowser())
    stop('No Chromium was found or could be installed. Install one, or name it: CHROMIUM=/path npm test');
}
