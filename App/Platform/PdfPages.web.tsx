/** Browsers show PDF files by themselves. */
export { WebView as PdfPages } from './WebView';
