// An answer can come late. What follows it must not take the shopper off a page that they have opened meanwhile.
/** These act on whatever is in front by then. */
const LEADS = /\b(NavigationService\.replace|(navigation|NavigationService)\.(goBack|jump|navigate|pop\w*|push))$/;
/** These call a function back when there is an answer: promises and actions of the store. */
const ANSWERS = /(\.(then|catch|finally)|Actions\.\w+)$/;
/** These tell where the shopper is. */
const LOOKS = /\b(currentRoute|isFocused|isHere)$/;

const isOfApp = (file) => /[\\/]App[\\/]/.test(file) && !/\.test\.tsx?$/.test(file);

module.exports = {
  meta: { name: 'answers' },
  rules: {
    late: {
      create(context) {
        if (!isOfApp(context.filename)) return {};
        const text = (node) => context.sourceCode.getText(node);
        /** For each function around the place, whether it has waited and not looked since. */
        const isLate = [];
        const isAnswer = ({ type, callee }) => type === 'CallExpression' && ANSWERS.test(text(callee));
        const mark = (is) => void (isLate[isLate.length - 1] = is);
        const enter = (node) => void isLate.push(isAnswer(node.parent));
        const leave = () => void isLate.pop();
        return {
          FunctionDeclaration: enter,
          'FunctionDeclaration:exit': leave,
          FunctionExpression: enter,
          'FunctionExpression:exit': leave,
          ArrowFunctionExpression: enter,
          'ArrowFunctionExpression:exit': leave,
          // Whoever has just answered a question is there.
          'AwaitExpression:exit': ({ argument }) => mark(!/^askShopper\b/.test(text(argument))),
          CallExpression(node) {
            const called = text(node.callee);
            if (LOOKS.test(called)) mark(false);
            else if (isLate.at(-1) && LEADS.test(called))
              context.report({
                node,
                message:
                  'The shopper may have opened another page by now. Ask first: `if (!navigation.isFocused()) return;` (docs/decisions/late-answers.md)',
              });
          },
        };
      },
    },
  },
};
