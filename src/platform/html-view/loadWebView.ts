import type { ComponentType } from 'react';
import type { WebViewProps } from 'react-native-webview';

/** The package's types leave it out. */
interface Answering {
  isFileUploadSupported(): Promise<boolean>;
}

const Nothing = () => null;

/**
 * Android shows web pages with an app of its own, which can be switched off, and is away while it is updated. Making a view
 * then would end this app. The package answers whether it is there: see `patches`.
 */
export async function loadWebView(): Promise<{ readonly default: ComponentType<WebViewProps> }> {
  const { default: WebView } = await import('react-native-webview');
  const hasPages = await (WebView as typeof WebView & Answering).isFileUploadSupported();
  return { default: hasPages ? WebView : Nothing };
}
