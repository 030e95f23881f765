// Makes ready what the journeys need and nothing has changed or installed since: a browser, the app, and the phones' bundles.
import { needBrowser } from './browser.mjs';
import { build, buildForPhones } from './prepare.mjs';

needBrowser();
build();
buildForPhones();
