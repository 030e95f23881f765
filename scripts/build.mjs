// Prepares what the journeys need, unless it is up to date: a browser, the app, and the phones' bundles.
import { ensureBrowser } from './browser.mjs';
import { build, buildForPhones } from './prepare.mjs';

ensureBrowser();
build();
buildForPhones();
