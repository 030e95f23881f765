// An answer may arrive late. Code that runs after it must not navigate away from a page that the shopper has opened
// meanwhile.
/** Navigation calls, which affect whichever screen is focused by then. */
const LEADS = /\b(NavigationService\.replace|(navigation|NavigationService)\.(goBack|jump|navigate|pop\w*|push))$/;
/** Calls that run a callback when an answer arrives: promises and store actions. */
const ANSWERS = /(\.(then|catch|finally)|Actions\.\w+)$/;
/** Checks of which screen is focused. */
const LOOKS = /\b(currentRoute|isFocused|isHere)$/;

const isOfApp = (file) => /[\\/]App[\\/]/.test(file) && !/\.test\.tsx?$/.test(file);

module.exports = {
  meta: { name: 'answers' },
  rules: {
    late: {
      create(context) {
        if (!isOfApp(context.filename)) return {};
        const text = (node) => context.sourceCode.getText(node);
        /** For each enclosing function, whether it has waited without checking the screen since. */
        const isLate = [];
        const isAnswer = ({ type, callee }) => type === 'CallExpression' && ANSWERS.test(text(callee));
        const markLate = (is) => void (isLate[isLate.length - 1] = is);
        const enterFunction = (node) => void isLate.push(isAnswer(node.parent));
        const leaveFunction = () => void isLate.pop();
        return {
          FunctionDeclaration: enterFunction,
          'FunctionDeclaration:exit': leaveFunction,
          FunctionExpression: enterFunction,
          'FunctionExpression:exit': leaveFunction,
          ArrowFunctionExpression: enterFunction,
          'ArrowFunctionExpression:exit': leaveFunction,
          // A shopper who has just answered a question is still there.
          'AwaitExpression:exit': ({ argument }) => markLate(!/^askForConfirmation\b/.test(text(argument))),
          CallExpression(node) {
            const called = text(node.callee);
            if (LOOKS.test(called)) markLate(false);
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
