import { disableTextSizeAdjustScript } from '@/components/web-view/HtmlTemplates';

/** Tells the app of each request that a page sends, and keeps links in the page, where the app is asked about them. */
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

/** The second chat tells its own window that it was closed. */
const PASS_ON_CLOSING = `
window.addEventListener('message', function (event) {
  var data = event.data;
  try { if (typeof data === 'string') data = JSON.parse(data); } catch (error) { return; }
  if (data && data['close-btn-pressed'] === true)
    window.ReactNativeWebView.postMessage(JSON.stringify({ 'close-btn-pressed': true }));
});
`;

export const scriptsFor = ({ isSecondChat }: { isSecondChat: boolean }) =>
  `${disableTextSizeAdjustScript}${REPORT}${isSecondChat ? PASS_ON_CLOSING : ''}true;`;

/** Leaves values with the pages of one site, or takes them away; by the time the script runs another one may be shown. */
export const remember = (origin: string, values: Readonly<Record<string, string | null>>) => `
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
