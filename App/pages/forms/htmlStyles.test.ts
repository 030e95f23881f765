/*
 * Checks the two text conversions for the shop's HTML: styles parsed into maps, and bullet points
 * rewritten for styling.
 */
import { expect, it } from 'vitest';
import { convertToHtmlStyles, renderBulletHtml } from './htmlStyles';

it('parses the styles of elements and classes, with or without outer braces', () => {
  // Covers a comment, a negative decimal, a percentage that stays text, a boolean, an empty value
  // that is dropped, and a quoted number that stays text.
  const css = `/* of the shop */ DIV: { margin: -4.5, color: '#333' }, "item-1": { width: 50%, bold: true, none: , size: '12' }`;
  const looks = {
    htmlTagsStyles: { DIV: { margin: -4.5, color: '#333' } },
    htmlClassesStyles: { 'item-1': { width: '50%', bold: true, size: '12' } },
  };
  expect(convertToHtmlStyles(css)).toEqual(looks);
  expect(convertToHtmlStyles(`{ ${css} }`)).toEqual(looks);
  const none = { htmlTagsStyles: {}, htmlClassesStyles: {} };
  // Neither a missing text nor one without any rule may throw; both give empty maps.
  expect([undefined, 'corporatePurchaseForm.content.styles'].map(convertToHtmlStyles)).toEqual([none, none]);
});

it('separates the highlight of a bullet point from its text, and gives bullet icons a class', () => {
  expect(
    renderBulletHtml('<P class="text" id="a"> <span class="highlight">5 %</span> <br /> off</P><p>and more</p>'),
  ).toBe(
    '<div class="text" id="a"><div class="highlightBlock"><span class="highlight">5 %</span></div><div class="itemContent">off</div></div><p>and more</p>',
  );
  expect(renderBulletHtml('<div class="icon"><img src="a.png"></div>')).toBe(
    '<div class="icon"><img class="icon-img" src="a.png"></div>',
  );
});
