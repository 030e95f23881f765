/** A notice in the message centre. The server may leave out any field but the id. */
export interface NewsMessage {
  id: string | number;
  /** "PROMOTION", "ORDER" or "ACCOUNTS"; a message without a type is a promotion. */
  msgType?: string;
  status?: 'read' | 'unread';
  title?: string;
  /** HTML; what stands before "</PROMO>" is not for reading. */
  content?: string;
  contentPreview?: string;
  couponCode?: string;
  postDate?: string;
  /** The kind of place that a tap on the message leads to, and which one: a text, or the JSON of one for each language. */
  landingType?: string;
  langingRefVal?: string;
}

export interface NewsStatus {
  status: 'READ' | 'DELETE';
  msgIds: readonly NewsMessage['id'][];
}
