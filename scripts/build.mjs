// Prepares what the journeys need, unless it is up to date: a browser, the app, and the phones' bundles.
import { needBrowser } from './browser.mjs';
import { build, buildForPhones } from './prepare.mjs';

needBrowser();
build();
buildForPhones();
