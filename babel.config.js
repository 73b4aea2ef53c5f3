const { readFileSync } = require('node:fs');
const { join, posix } = require('node:path');

/**
 * Packages whose index names everything they have, and which a web page would load whole for the few names that it
 * uses. Their imports are led to the files that define the names.
 */
const INDEXES = {
  'react-native': { file: 'react-native-web/dist/index.js', folder: 'react-native-web/dist' },
  rxjs: { file: 'rxjs/dist/esm/index.js', folder: 'rxjs' },
  'rxjs/operators': { file: 'rxjs/dist/esm/operators/index.js', folder: 'rxjs/operators' },
};

const RE_EXPORT = /export \{([^}]+)\} from ['"]([^'"]+)['"]/g;

/** From exported name to the file that defines it, and its name there. */
function readIndex(source) {
  const { file, folder } = INDEXES[source];
  const names = new Map();
  for (const [, list, path] of readFileSync(join(__dirname, 'node_modules', file), 'utf8').matchAll(RE_EXPORT)) {
    for (const item of list.split(',')) {
      const [name, alias = name] = item.trim().split(/\s+as\s+/);
      if (alias) names.set(alias, { name, path: posix.join(folder, path) });
    }
  }
  return names;
}

const indexes = new Map();
const namesOf = (source) => {
  if (!indexes.has(source)) indexes.set(source, readIndex(source));
  return indexes.get(source);
};

/** `import * as RN` of which only members are read becomes an import of those members. */
function nameMembers(t, path, names) {
  const [namespace] = path.node.specifiers;
  if (!t.isImportNamespaceSpecifier(namespace)) return;
  const reads = path.scope.getBinding(namespace.local.name).referencePaths.map((reference) => reference.parentPath);
  const isMember = ({ node }) => t.isMemberExpression(node, { computed: false }) && names.has(node.property.name);
  if (!reads.every(isMember)) return;
  const locals = new Map();
  for (const read of reads) {
    const { name } = read.node.property;
    if (!locals.has(name)) locals.set(name, path.scope.generateUidIdentifier(name));
    read.replaceWith(t.cloneNode(locals.get(name)));
  }
  path.node.specifiers = [...locals].map(([name, local]) => t.importSpecifier(local, t.identifier(name)));
}

const ANIMATED = 'react-native-web/dist/vendor/react-native/Animated';
const ANIMATED_LISTS = ['FlatList', 'SectionList'];

/** `Animated` brings its lists to whoever moves a view. Here they come with those who name them... */
function nameAnimatedLists(t, path) {
  for (const { imported, local } of path.node.specifiers) {
    if (imported?.name !== 'Animated') continue;
    for (const { parentPath: read } of path.scope.getBinding(local.name).referencePaths) {
      const name = read.node.property?.name;
      if (!ANIMATED_LISTS.includes(name)) continue;
      const list = path.scope.generateUidIdentifier(name);
      read.replaceWith(read.isJSXMemberExpression() ? t.jsxIdentifier(list.name) : list);
      const source = t.stringLiteral(`${ANIMATED}/components/Animated${name}`);
      path.insertBefore(t.importDeclaration([t.importDefaultSpecifier(list)], source));
    }
  }
}

/** ...and no longer with itself. */
function leaveOutLists(path) {
  const lists = path.get('body').filter((node) => /components\/Animated.*List$/.test(node.node.source?.value));
  for (const list of lists) {
    for (const read of path.scope.getBinding(list.node.specifiers[0].local.name).referencePaths) {
      read.parentPath.remove();
    }
    list.remove();
  }
}

const directImports = ({ types: t }) => ({
  visitor: {
    Program(path, { filename }) {
      if (filename.endsWith(`${ANIMATED}/Animated.js`)) leaveOutLists(path);
    },
    ImportDeclaration(path) {
      const { source, importKind } = path.node;
      if (!(source.value in INDEXES) || importKind === 'type') return;
      const names = namesOf(source.value);
      nameMembers(t, path, names);
      if (source.value === 'react-native') nameAnimatedLists(t, path);
      const targetOf = (specifier) =>
        t.isImportSpecifier(specifier) && specifier.importKind !== 'type' && names.get(specifier.imported.name);
      const { specifiers } = path.node;
      const rest = specifiers.filter((specifier) => !targetOf(specifier));
      if (rest.length === specifiers.length) return;
      const direct = specifiers.filter(targetOf).map((specifier) => {
        const { name, path: file } = targetOf(specifier);
        const local = t.identifier(specifier.local.name);
        const imported =
          name === 'default' ? t.importDefaultSpecifier(local) : t.importSpecifier(local, t.identifier(name));
        return t.importDeclaration([imported], t.stringLiteral(file));
      });
      if (rest.length > 0) direct.push(t.importDeclaration(rest, source));
      for (const { local } of specifiers) path.scope.removeBinding(local.name);
      for (const added of path.replaceWithMultiple(direct)) path.scope.registerDeclaration(added);
    },
  },
});

module.exports = (api) => {
  const platform = api.caller((caller) => caller?.platform);
  return { presets: ['babel-preset-expo'], plugins: platform === 'web' ? [directImports] : [] };
};
