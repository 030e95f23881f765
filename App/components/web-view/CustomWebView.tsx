import { useEffect, useState } from 'react';
import { Platform } from 'react-native';
import { ifStillOnScreen, NavigationService } from '@/navigation/NavigationService';
import { settings, userAgentHeader } from '@/services/http/settings';
import { addQueueItToken } from '@/services/waiting-room/QueueItHandler';
import { handleDeeplink } from '@/utils/links/url';
import { isPdfUrl } from './canNavigateTo';
import { isAllowedUrl } from './isAllowedUrl';
import { PdfView } from './PdfView';
import { WebPage, type WebPageProps } from './WebPage';

interface Props extends WebPageProps {
  /**
   * False for pages that must see a normal browser, such as a bank's. Their URL gets a token that lets them past the
   * waiting room.
   */
  addUserAgent?: boolean;
}

function contentOf({ source, addUserAgent = true }: Props) {
  const uri = source && 'uri' in source ? source.uri : '';
  const address = handleDeeplink(uri);
  if (source && 'html' in source && !address) return { source: { html: source.html } };
  return { address, source: { ...source, uri: addUserAgent ? address : addQueueItToken(address) } };
}

/** Android's web view can't show a PDF: it saves the file, and its loading animation never ends. */
const isPdfOnAndroid = (address = '') => Platform.OS === 'android' && isPdfUrl(address);

/**
 * Shows web pages that the shop allows, and returns to the home tab for all others. Later changes of `source` are
 * ignored. Scripts in an HTML string only run with `javaScriptEnabled`.
 */
export function CustomWebView({ addUserAgent = true, ...props }: Props) {
  const [{ address, source }] = useState(() => contentOf({ ...props, addUserAgent }));
  const [documentHeaders] = useState(() => Object.assign(userAgentHeader(), 'headers' in source && source.headers));
  const [isAllowed, setIsAllowed] = useState(address === undefined);

  useEffect(() => {
    if (address === undefined) return undefined;
    let isThere = true;
    const goHome = ifStillOnScreen(NavigationService.popToHomeTab);
    void isAllowedUrl(address).then((allowed) => {
      if (!isThere) return;
      if (allowed) setIsAllowed(true);
      else goHome();
    });
    return () => {
      isThere = false;
    };
  }, [address]);

  if (!isAllowed) return null;
  if ('uri' in source && isPdfOnAndroid(address))
    return <PdfView address={source.uri} headers={documentHeaders} title={props.accessibilityLabel ?? ''} />;
  const defaults = address === undefined ? { javaScriptEnabled: false } : { startInLoadingState: true };
  const userAgent = addUserAgent ? settings.userAgent : undefined;
  return <WebPage userAgent={userAgent} {...defaults} {...props} source={source} />;
}
