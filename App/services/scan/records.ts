/** The request body of the receipt recognition service. */
export interface ReceiptParams {
  file_type: string;
  /** A data URL with a space before its Base64 part. */
  file_content: string;
  searchType?: string;
}
