import { WebPage } from './WebPage';

export interface PdfViewProps {
  address: string;
  headers: Readonly<Record<string, string>>;
  /** What a screen reader calls the document. */
  title: string;
}

/** A document that may stand behind a token. iOS draws it itself; Android needs a viewer, which is not installed yet. */
export const PdfView = ({ address, headers, title }: PdfViewProps) => (
  <WebPage source={{ uri: address, headers }} accessibilityLabel={title} startInLoadingState />
);
