/** For tests: Node's own import() wants a flag in jest, so they load such modules with require. */
module.exports = ({ template }) => {
  const load = template.expression('Promise.resolve().then(() => require(MODULE))');
  return {
    visitor: {
      CallExpression(path) {
        if (path.get('callee').isImport()) path.replaceWith(load({ MODULE: path.node.arguments[0] }));
      },
    },
  };
};
