/*
 * Pins the texts that the splitter returns for paragraphs with and without a wrapping element, and
 * for empty input.
 */
import { expect, it } from 'vitest';
import { splitCmsHtmlText } from './splitCmsHtmlText';

it.each([
  ['<div><p>Title</p><p>Sub</p><p>More text</p></div>', ['Title', 'Sub', 'Moretext']],
  ['<p>A</p><p>B</p>', ['@@A', 'B@@']],
  ['', []],
])('finds the texts of %s', (html, texts) => expect(splitCmsHtmlText(html)).toEqual(texts));
