import { disableTextSizeAdjustScript } from '@/components/web-view/HtmlTemplates';

/**
 * Reports each request of a page to the app, and makes links open in the same view, where the app can intercept them.
 */
const REPORT = `
(function () {
  if (window.isReportingToApp) return;
  window.isReportingToApp = true;
  var report = function (address) { window.ReactNativeWebView.postMessage(String(address)); };
  var open = XMLHttpRequest.prototype.open;
  XMLHttpRequest.prototype.open = function (method, address) {
    report(address);
    return open.apply(this, arguments);
  };
  var send = window.fetch;
  window.fetch = function (request) {
    report((request && request.url) || request);
    return send.apply(this, arguments);
  };
})();
document.querySelectorAll('a[target="_blank"]').forEach(function (link) { link.removeAttribute('target'); });
`;

/** The message with which a page reports that it is shown. The phone adds the page's URL, so no page can pass for another. */
export const SHOWN = 'shown';
/** Going back can show a page again without running its scripts. */
export const REPORT_SHOWN = `
(function (report) {
  report();
  window.addEventListener('pageshow', report);
})(function () { window.ReactNativeWebView.postMessage('${SHOWN}'); });`;

/** The second chat posts its closing message to its own window only, so it is forwarded to the app. */
const PASS_ON_CLOSING = `
window.addEventListener('message', function (event) {
  var data = event.data;
  try { if (typeof data === 'string') data = JSON.parse(data); } catch (error) { return; }
  if (data && data['close-btn-pressed'] === true)
    window.ReactNativeWebView.postMessage(JSON.stringify({ 'close-btn-pressed': true }));
});
`;

export const webPageScripts = ({ isSecondChat }: { isSecondChat: boolean }) =>
  `${disableTextSizeAdjustScript}${REPORT}${isSecondChat ? PASS_ON_CLOSING : ''}true;`;

/**
 * Sets or removes values in a site's local storage. Another site's page may have loaded by the time the script runs.
 */
export const localStorageScript = (origin: string, values: Readonly<Record<string, string | null>>) => `
(function (values) {
  if (location.origin !== ${JSON.stringify(origin)}) return;
  try {
    for (var name in values)
      if (values[name] === null) localStorage.removeItem(name);
      else localStorage.setItem(name, values[name]);
  } catch (error) {
    window.ReactNativeWebView.postMessage(JSON.stringify({ type: 'ERROR', message: error.message }));
  }
})(${JSON.stringify(values)});
true;`;
