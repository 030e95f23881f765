/** A receipt as the service that reads it wants it. */
export interface ReceiptParams {
  file_type: string;
  /** A data address, with a blank before its Base64. */
  file_content: string;
  searchType?: string;
}
