import { createHash } from 'node:crypto';
import { readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { Trouble } from './fail.mjs';

const SCRIPTS = '_expo/static/js/web';
const COMMON = /<script src="[^"]*\/(__common-[^"]*)" defer><\/script>/;
/** End of a module in a bundle: the module's number, and the numbers of its imports. */
const END = /,(\d+),(\[[\d,]*\]|\{(?:[^{}]|\{[^{}]*\})*\})\);\s*$/;
/**
 * The bundler's scripts that the app loads behind its first frame: the home page with its texts, and market data. They
 * are joined into one script: from far away each request takes as long as 30 KB.
 */
const FIRST_PAGE = [
  'HomePageV2',
  'startMarketData',
  'httpClient',
  'icu',
  'account',
  'tradeErrors',
  'home',
  'search',
  'funds',
  'identity',
  'copyBots',
];
/**
 * Short name of a script in the table of `index.html`. The page loads before everything else, and whole names would
 * double its size.
 */
const shortName = (path) => path.replace(/^.*\/(.*-....).*$/, '$1');
const HASH_LENGTH = 10;

/** Smaller scripts aren't worth a request of their own. */
const WORTH_A_REQUEST = 24_000;

function readModule(text) {
  const [end, id, list] = text.match(END) ?? [];
  if (!end) throw new Trouble(`The bundler writes modules in a new way:\n${text.slice(-200)}`);
  const { paths, ...imports } = { ...JSON.parse(list) };
  // An import that has a path is loaded later, with `import()`.
  const needs = Object.values(imports).filter((imported) => !paths || !(imported in paths));
  return { id: Number(id), text, paths, needs };
}

async function readModules(file) {
  const source = (await readFile(file, 'utf8')).replace(/\n\/\/# [^\n]*/g, '');
  const statements = source.split(/\n(?=__[dr]\()/);
  return statements.filter((text) => text.startsWith('__d(')).map(readModule);
}

/** The given modules of the common script, and all that they import from it. */
function withNeeds(ids, common) {
  const found = new Set(ids.filter((id) => common.has(id)));
  for (const id of found) {
    for (const needed of common.get(id).needs) if (common.has(needed)) found.add(needed);
  }
  return found;
}

const without = (users, others) => [...users].filter((user) => !others.has(user)).length;

/** Names of the first page's scripts in the export. */
function firstPageOf(names) {
  return FIRST_PAGE.map((script) => {
    const name = names.find((each) => each.replace(/-[0-9a-f]{32}\.js$/, '') === script);
    if (!name) throw new Trouble(`The first page has no script ${script} any more: see scripts/lib/sharedScripts.mjs`);
    return name;
  });
}

/**
 * Groups shared modules by the screens that need them. A group too small for a script of its own joins the one whose
 * screens it burdens least.
 */
function groupByUsers(usersOf, common) {
  const groups = new Map();
  for (const [id, users] of usersOf) {
    const key = [...users].join();
    const group = groups.get(key) ?? { users, ids: [], size: 0 };
    group.ids.push(id);
    group.size += common.get(id).text.length;
    groups.set(key, group);
  }
  const done = [];
  const open = [...groups.values()];
  while (open.length > 0) {
    open.sort((a, b) => b.size - a.size);
    const small = open.pop();
    if (small.size >= WORTH_A_REQUEST || open.length === 0) {
      done.push(small);
      continue;
    }
    const burden = ({ users, size }) => small.size * without(users, small.users) + size * without(small.users, users);
    const host = open.reduce((best, group) => (burden(group) < burden(best) ? group : best));
    host.users = new Set([...host.users, ...small.users]);
    host.ids.push(...small.ids);
    host.size += small.size;
  }
  return done;
}

/**
 * Gives shared modules that the start loads with `import()` a path, by which their scripts are found. The path is also
 * the number by which the start asks for the module: under its own number a module could be there before its imports,
 * and asking for it then would break it for good.
 */
async function giveSharedModulesPaths(file, common) {
  let source = await readFile(file, 'utf8');
  const imported = new Set();
  for (const { text, paths, needs } of await readModules(file)) {
    const shared = needs.filter((id) => common.has(id));
    if (shared.length === 0) continue;
    for (const id of shared) imported.add(id);
    const nameOf = (id) => (shared.includes(id) ? `shared/${id}` : id);
    const changed = text.replace(END, (_end, module, list) => {
      const { paths: _, ...imports } = JSON.parse(list);
      const names = Object.entries(imports).map(([place, id]) => [place, nameOf(id)]);
      const added = Object.fromEntries(shared.map((id) => [nameOf(id), nameOf(id)]));
      return `,${module},${JSON.stringify({ ...Object.fromEntries(names), paths: { ...paths, ...added } })});`;
    });
    source = source.replace(text, () => changed);
  }
  await writeFile(file, source);
  return imported;
}

/**
 * Splits the script that the bundler makes of everything that two lazy screens share, and would load at the start. It
 * becomes several scripts, by the screens that need them, which the app loads before a screen; the page keeps a table
 * of them. Answers the script of the first page.
 */
export async function splitCommonScript(folder) {
  const pageFile = join(folder, 'index.html');
  const page = await readFile(pageFile, 'utf8');
  const [tag, commonName] = page.match(COMMON) ?? [];
  if (!tag) return;
  const scripts = join(folder, SCRIPTS);
  const common = new Map((await readModules(join(scripts, commonName))).map((module) => [module.id, module]));

  const names = (await readdir(scripts)).filter(
    (name) => name.endsWith('.js') && name !== commonName && !name.startsWith('__expo'),
  );
  if (new Set(names.map((name) => shortName(`/${name}`))).size < names.length) {
    throw new Trouble('Two scripts have the same short name: see scripts/lib/sharedScripts.mjs');
  }
  const usersOf = new Map();
  const addUser = (user, ids) => {
    for (const id of withNeeds(ids, common)) usersOf.set(id, (usersOf.get(id) ?? new Set()).add(user));
  };
  const firstPage = firstPageOf(names);
  const whole = firstPage.map((name) => `/${SCRIPTS}/${name}`);
  const first = { users: new Set(whole), ids: [], ownModules: [] };
  for (const name of names) {
    const file = join(scripts, name);
    if (page.includes(name)) {
      for (const id of await giveSharedModulesPaths(file, common)) addUser(`shared/${id}`, [id]);
      continue;
    }
    const modules = await readModules(file);
    const needs = modules.flatMap((module) => module.needs);
    addUser(`/${SCRIPTS}/${name}`, needs);
    if (!firstPage.includes(name)) continue;
    first.ids.push(...needs);
    first.ownModules.push(...modules);
  }

  // Other screens that need modules of the first page find them loaded already.
  first.ids = [...withNeeds(first.ids, common)];
  for (const id of first.ids) {
    for (const user of usersOf.get(id)) first.users.add(user);
    usersOf.delete(id);
  }

  const files = [];
  const users = {};
  const write = async (kind, group, modules) => {
    const source = modules.map(({ text }) => text).join('\n');
    const name = `${kind}-${createHash('md5').update(source).digest('hex').slice(0, HASH_LENGTH)}`;
    await writeFile(join(scripts, `${name}.js`), source);
    const place = files.push(name) - 1;
    for (const user of group.users) (users[shortName(user)] ??= []).push(place);
  };
  const modulesOf = ({ ids }) => ids.map((id) => common.get(id));
  await write('first', first, [...modulesOf(first), ...first.ownModules]);
  for (const group of groupByUsers(usersOf, common)) await write('shared', group, modulesOf(group));
  await rm(join(scripts, commonName));
  await Promise.all(firstPage.map((name) => rm(join(scripts, name))));
  const table = { folder: `/${SCRIPTS}/`, files, users, whole: whole.map(shortName) };
  const data = `<script type="application/json" id="shared-scripts">${JSON.stringify(table)}</script>`;
  await writeFile(
    pageFile,
    page.replace(tag, () => data),
  );
  return `/${SCRIPTS}/${files[0]}.js`;
}
