// Colours and font sizes are named in App/components/theme. Only SVG drawings may have their own colours, in `fill`,
// `stroke` and `stopColor`.
const COLOUR = /^#[\da-f]{3,8}$|#[\da-f]{6}|\b(rgb|hsl)a?\(/i;
const OF_A_DRAWING = new Set(['fill', 'stroke', 'stopColor']);

const isOutside = (file) => /[\\/]App[\\/](?!components[\\/]theme[\\/])/.test(file) && !/\.test\.tsx?$/.test(file);
const nameOf = ({ name, value }) => String(name ?? value);

/** The values that an expression may have, such as both branches of a conditional. */
function valuesOf(node) {
  if (node?.type === 'JSXExpressionContainer') return valuesOf(node.expression);
  if (node?.type === 'ConditionalExpression') return [node.consequent, node.alternate].flatMap(valuesOf);
  if (node?.type === 'LogicalExpression') return [node.left, node.right].flatMap(valuesOf);
  return [node];
}

function isInDrawing(node) {
  for (let at = node.parent; at; at = at.parent)
    if (at.type === 'JSXAttribute') return OF_A_DRAWING.has(nameOf(at.name));
  return false;
}

module.exports = {
  meta: { name: 'looks' },
  rules: {
    named: {
      create(context) {
        if (!isOutside(context.filename)) return {};
        const reportColour = (node) =>
          context.report({ node, message: 'Name the colour by what it is for: `palette` in App/components/theme.' });
        const checkText = (node, written) => COLOUR.test(written) && !isInDrawing(node) && reportColour(node);
        const checkProperty = (name, value) => {
          for (const node of valuesOf(value)) {
            if (node?.type !== 'Literal') continue;
            // Names such as "white" count as colours only in these properties; hex and rgb values count everywhere.
            if (/color$/i.test(name) && /^(?!transparent$)[a-z]+$/.test(node.value)) reportColour(node);
            if (name === 'fontSize')
              context.report({ node, message: 'Name what the text is for: `textStyles` in App/components/theme.' });
          }
        };
        return {
          Literal: (node) => typeof node.value === 'string' && checkText(node, node.value),
          TemplateElement: (node) => checkText(node, node.value.raw),
          Property: ({ key, value }) => checkProperty(nameOf(key), value),
          JSXAttribute: ({ name, value }) => checkProperty(nameOf(name), value),
          AssignmentPattern: ({ left, right }) => checkProperty(nameOf(left), right),
          // `Colors` names colours by their appearance, not by their purpose.
          ImportSpecifier: (node) =>
            nameOf(node.imported) === 'Colors' &&
            /components\/theme/.test(node.parent.source.value) &&
            reportColour(node),
        };
      },
    },
  },
};
