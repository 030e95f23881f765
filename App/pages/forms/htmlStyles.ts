/**
 * Turns the shop's loosely written styles and HTML into a form that can be styled in the app. The
 * parser works with regular expressions: one finds each rule, a second the declarations in its
 * body, and `valueOf` gives each value its type.
 */
type Style = Record<string, string | number | boolean>;
type Styles = Record<string, Style>;

const TAGS = 'html body p img div span ul ol li a h1 h2 h3 h4 h5 h6'.split(' ');
/**
 * A bare or quoted name. It has no capturing group of its own, so the group numbers in the
 * expressions built from it don't shift.
 */
const NAME = `[\\w-]+|"[^"]*"|'[^']*'`;

const unquoted = (text: string) => text.trim().replace(/^["']|["']$/g, '');

/**
 * Quotes are checked first, so '12' stays text while 12 becomes a number. 50% is neither a number
 * nor a boolean and stays text.
 */
function valueOf(text: string) {
  const [, , quoted] = /^(["'])(.*)\1$/.exec(text) ?? [];
  if (quoted !== undefined) return quoted;
  if (/^-?\d+(\.\d+)?$/.test(text)) return Number(text);
  return text === 'true' || text === 'false' ? text === 'true' : text;
}

function styleOf(body: string) {
  const declarations = body.matchAll(new RegExp(`(${NAME})\\s*:\\s*([^,}]*),?`, 'g'));
  // A declaration such as "none: ," yields an empty value here and is filtered out below.
  const entries = [...declarations].map(([, name = '', value = '']) => [unquoted(name), value.trim()] as const);
  return Object.fromEntries(entries.filter(([, value]) => value).map(([name, value]) => [name, valueOf(value)]));
}

/**
 * Parses styles that the shop sends as text, such as "{ p: { color: '#333', margin: 4 } }", for elements and for
 * classes.
 */
export function convertToHtmlStyles(css: unknown) {
  const htmlClassesStyles: Styles = {};
  const htmlTagsStyles: Styles = {};
  if (typeof css !== 'string') return { htmlClassesStyles, htmlTagsStyles };
  // Comments go first, so that a rule inside one isn't parsed.
  const text = css.replace(/\/\*.*?\*\//gs, ' ').trim();
  const inner = text.startsWith('{') && text.endsWith('}') ? text.slice(1, -1) : text;
  for (const [, selector = '', body = ''] of inner.matchAll(new RegExp(`(${NAME})\\s*:\\s*\\{([^}]*)\\}`, 'g'))) {
    const name = unquoted(selector);
    // The case is ignored only for this choice: "DIV" counts as an element but keeps its spelling
    // as the key.
    const styles = TAGS.includes(name.toLowerCase()) ? htmlTagsStyles : htmlClassesStyles;
    styles[name] = styleOf(body);
  }
  return { htmlClassesStyles, htmlTagsStyles };
}

/**
 * Separates the highlight of each bullet point from its text, and gives bullet icons a class, so that both can be
 * styled.
 */
export const renderBulletHtml = (html: string) =>
  html
    .replace(
      /<p class="text"([^>]*)>\s*(<span class="highlight"[^>]*>.*?<\/span>)\s*<br\s*\/?>\s*(\S.*?)<\/p>/gis,
      '<div class="text"$1><div class="highlightBlock">$2</div><div class="itemContent">$3</div></div>',
    )
    .replace(/(<div class="icon"[^>]*>)<img/gi, '$1<img class="icon-img"');
