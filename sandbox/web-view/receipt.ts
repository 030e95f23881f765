/**
 * Builds one-page PDFs by hand as strings. The two exported functions each pass five lines of text
 * to `createPdf`, which escapes them, writes the numbered objects one after another and notes
 * where each begins for the closing table.
 */
const escape = (text: string) => text.replace(/[\\()]/g, '\\$&');

/** An A5 page as a PDF, with one line below the other, in a font that every PDF reader has. */
function createPdf(lines: readonly string[]) {
  // The `'` operator moves down one line before it shows its text, so an empty string leaves a
  // blank line.
  const text = lines.map((line) => `(${escape(line)}) '`).join('\n');
  const content = `BT /F1 14 Tf 24 TL 48 540 Td\n${text}\nET`;
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 420 595] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${content.length} >>\nstream\n${content}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica >>',
  ];
  let file = '%PDF-1.4\n';
  const offsets = objects.map((object, i) => {
    const place = file.length;
    file += `${i + 1} 0 obj\n${object}\nendobj\n`;
    // An entry is 20 characters long, as the format requires: the first object, after the 9
    // characters of the header, gives 0000000009.
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${offsets.join('')}`;
  return `${file}${table}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF`;
}

export const receipt = (order: string, member: string) =>
  createPdf(['LARCHMART', `Receipt of order ${order}`, `For ${member}`, '', 'Paid in full. Thank you.']);

export const voucher = (order: string, member: string) =>
  createPdf(['E-VOUCHERS', `Of order ${order}`, `For ${member}`, '', 'Show this page at the counter.']);
