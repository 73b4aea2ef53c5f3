const { readFileSync } = require('node:fs');
const { dirname, join } = require('node:path');

const packages = join(__dirname, 'node_modules');

/**
 * Packages whose index names everything that they have: a web page would load them whole for a few names. Imports from
 * them are led to the files that define the names.
 */
const INDEXES = {
  'react-native': 'react-native-web/dist/index.js',
  rxjs: 'rxjs/dist/esm/index.js',
  'rxjs/operators': 'rxjs/dist/esm/operators/index.js',
  '@react-navigation/native': '@react-navigation/native/lib/module/index.js',
  '@react-navigation/core': '@react-navigation/core/lib/module/index.js',
  '@react-navigation/routers': '@react-navigation/routers/lib/module/index.js',
  '@react-navigation/elements': '@react-navigation/elements/lib/module/index.js',
  '@react-navigation/stack': '@react-navigation/stack/lib/module/index.js',
  '@react-navigation/bottom-tabs': '@react-navigation/bottom-tabs/lib/module/index.js',
};

const RE_EXPORT = /export \{([^}]+)\} from ['"]([^'"]+)['"]/g;
const RE_IMPORT_WHOLE = /import \* as (\w+) from ['"]([^'"]+)['"]/g;
const RE_EXPORT_ALL = /export \* from ['"]([^'"]+)['"]/g;

/** Name in `readIndex` for a file that an index exports as a whole. */
const WHOLE = '*';

/** Reads a package's index: for each exported name the file that defines it, and its name there. */
function readIndex(source) {
  const file = join(packages, INDEXES[source]);
  const text = readFileSync(file, 'utf8');
  const others = [...text.matchAll(RE_EXPORT_ALL)].filter(([, other]) => other in INDEXES);
  const names = new Map(others.flatMap(([, other]) => [...readIndex(other)]));
  for (const [, name, path] of text.matchAll(RE_IMPORT_WHOLE)) {
    names.set(name, { name: WHOLE, path: join(dirname(file), path) });
  }
  for (const [, list, path] of text.matchAll(RE_EXPORT)) {
    for (const item of list.split(',')) {
      const [name, alias = name] = item.trim().split(/\s+as\s+/);
      if (alias) names.set(alias, { name, path: join(dirname(file), path) });
    }
  }
  return names;
}

const indexes = new Map();
const namesOf = (source) => {
  if (!indexes.has(source)) indexes.set(source, readIndex(source));
  return indexes.get(source);
};

/** Turns `import * as RN`, where only members are read, into an import of those members. */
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

/** Imports the animated lists from their own files: `Animated` would bring them along for every moving view. */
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

/** Takes the animated lists out of `Animated`: whoever names one imports it from its own file. */
function leaveOutLists(path) {
  const lists = path.get('body').filter((node) => /components\/Animated.*List$/.test(node.node.source?.value));
  for (const list of lists) {
    for (const read of path.scope.getBinding(list.node.specifiers[0].local.name).referencePaths) {
      read.parentPath.remove();
    }
    list.remove();
  }
}

/**
 * Babel's helper that copies objects. Components copy their props again and again, and the browser's own way takes a
 * tenth of the time.
 */
const COPY_HELPER = '@babel/runtime/helpers/objectSpread2';

function copyNatively(t, path) {
  const [{ local }] = path.node.specifiers;
  const copy = t.memberExpression(t.identifier('Object'), t.identifier('assign'));
  path.scope.removeBinding(local.name);
  const [added] = path.replaceWithMultiple([t.variableDeclaration('const', [t.variableDeclarator(local, copy)])]);
  path.scope.registerDeclaration(added);
}

function importAs(t, name, local) {
  if (name === WHOLE) return t.importNamespaceSpecifier(local);
  return name === 'default' ? t.importDefaultSpecifier(local) : t.importSpecifier(local, t.identifier(name));
}

const directImports = ({ types: t }) => ({
  visitor: {
    Program(path, { filename }) {
      if (filename.endsWith(`${ANIMATED}/Animated.js`)) leaveOutLists(path);
    },
    ImportDeclaration(path) {
      const { source, importKind } = path.node;
      if (source.value === COPY_HELPER) return copyNatively(t, path);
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
        return t.importDeclaration([importAs(t, name, local)], t.stringLiteral(file));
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
