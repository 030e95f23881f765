/** A message in the message centre. The server may omit any field except `id`. */
export interface NewsMessage {
  id: string | number;
  /** "PROMOTION", "ORDER" or "ACCOUNTS"; a message without a type is a promotion. */
  msgType?: string;
  status?: 'read' | 'unread';
  title?: string;
  /** HTML. The part before "</PROMO>" is not displayed. */
  content?: string;
  contentPreview?: string;
  couponCode?: string;
  postDate?: string;
  /** The link that a tap opens: its type, and its value as a string or as JSON with one for each language. */
  landingType?: string;
  langingRefVal?: string;
}

export interface NewsStatusUpdate {
  status: 'READ' | 'DELETE';
  msgIds: readonly NewsMessage['id'][];
}
