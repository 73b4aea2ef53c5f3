/** Turns `import()` into `require` for tests: Node's own `import()` needs a flag in Jest. */
module.exports = ({ template }) => {
  const load = template.expression('Promise.resolve().then(() => require(MODULE))');
  const loadJson = template.expression('Promise.resolve().then(() => ({ default: require(MODULE) }))');
  return {
    visitor: {
      CallExpression(path) {
        if (!path.get('callee').isImport()) return;
        const [MODULE] = path.node.arguments;
        path.replaceWith(MODULE.value?.endsWith('.json') ? loadJson({ MODULE }) : load({ MODULE }));
      },
    },
  };
};
