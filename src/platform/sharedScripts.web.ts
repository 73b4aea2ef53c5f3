type LoadScript = (path: string) => Promise<void>;

type Module = { exports: unknown };
type Require = (id: number) => unknown;
type Factory = (global: unknown, require: Require, all: unknown, defaults: unknown, module: Module) => void;

/** Functions of the bundler. `__d` defines a module, unless one by that name exists. */
const runtime = globalThis as {
  __loadBundleAsync?: LoadScript;
  __d?: (factory: Factory, name: string, imports: readonly number[]) => void;
};
/**
 * Scripts that each screen needs, by their places in `files`. Screens have short names, as
 * `scripts/lib/sharedScripts.mjs` writes them.
 */
interface Table {
  folder: string;
  files: readonly string[];
  users: Readonly<Record<string, readonly number[]>>;
  /** Screens without a script of their own: all their code stands in shared scripts. */
  whole: readonly string[];
}

const SHARED = 'shared/';
const TABLE = 'shared-scripts';
/** Time limit (ms) for the server's answer in `isOutdated`. */
const PATIENCE = 5000;
/** Error that the user reads when a press needs a part of the app that doesn't load. */
const NOT_LOADED = "That didn't load. Check your connection, or reload the page.";
const shortName = (path: string): string => path.replace(/^.*\/(.*-....).*$/, '$1');
const loadings = new Map<string, Promise<void>>();

const load = (url: string): Promise<void> =>
  new Promise((resolve, reject) => {
    const script = document.createElement('script');
    let isScript = true;
    const hearError = ({ filename }: ErrorEvent) => {
      if (filename === script.src) isScript = false;
    };
    const end = (isLoaded: boolean) => {
      window.removeEventListener('error', hearError);
      if (isLoaded) return resolve();
      script.remove();
      loadings.delete(url);
      reject(new Error(NOT_LOADED, { cause: url }));
    };
    script.src = url;
    // The browser also calls `onload` for the page of a hotel's network that comes in place of the script.
    script.onload = () => end(isScript);
    script.onerror = () => end(false);
    window.addEventListener('error', hearError);
    document.head.append(script);
  });

function loadOnce(url: string): Promise<void> {
  const loading = loadings.get(url) ?? load(url);
  loadings.set(url, loading);
  return loading;
}

function preload(url: string): void {
  const link = document.createElement('link');
  link.rel = 'preload';
  link.as = 'script';
  link.href = url;
  document.head.append(link);
}

const nameModule = (name: string, id: number): void =>
  runtime.__d?.(
    (_global, require, _all, _defaults, module) => {
      module.exports = require(id);
    },
    name,
    [id],
  );

/**
 * Makes every `import()` load the shared scripts that it needs first. In an exported page, code that several screens
 * use stands in scripts of its own, listed in a table of the page. Ends when the shared scripts of the first page have
 * loaded.
 */
export function installSharedScripts(): Promise<void> {
  const data = document.getElementById(TABLE);
  if (!data) return Promise.resolve();
  // The table is read when the first script is wanted: the first frame needn't wait for it.
  let table: Table | undefined;
  return new Promise((resolve) => {
    runtime.__loadBundleAsync = async (path) => {
      table ??= JSON.parse(data.textContent ?? '') as Table;
      const { folder, files, users, whole } = table;
      const name = shortName(path);
      const needed = files.filter((_, place) => users[name]?.includes(place));
      const loading = Promise.all(needed.map((file) => loadOnce(`${folder}${file}.js`)));
      const isShared = path.startsWith(SHARED);
      const hasScript = !isShared && !whole.includes(name);
      // The screen's own script may load early, but runs last. Once its modules are defined, any `import()` runs them,
      // and one that misses a module is broken for good: a user who pressed "try again" on a slow network could never
      // open the screen.
      if (hasScript && users[name]) preload(path);
      await loading;
      resolve();
      // If loading the script ahead has failed, the browser repeats that failure once.
      if (hasScript) return loadOnce(path).catch(() => loadOnce(path));
      // A module that the start shares with screens has no script of its own. It gets its name here, once everything
      // that it needs is there.
      if (isShared) nameModule(path, Number(path.slice(SHARED.length)));
    };
  });
}

/**
 * Whether the server has another version of the app by now, so that parts of this one may be gone. The server's page
 * then names other scripts. The page of a hotel's network does so, too, but has no table.
 */
export async function isOutdated(): Promise<boolean> {
  const table = document.getElementById(TABLE)?.textContent;
  // Only the body is searched: scripts that load later stand in the page's head, and some of them have such a name,
  // too.
  const start = document.body.querySelector('script[src*="/index-"]')?.getAttribute('src');
  if (!table || !start) return false;
  try {
    const answer = await fetch('/', { cache: 'no-store', signal: AbortSignal.timeout(PATIENCE) });
    const page = await answer.text();
    // A new version can differ in shared scripts alone, which only the table shows.
    return page.includes(`id="${TABLE}"`) && !(page.includes(start) && page.includes(table));
  } catch {
    return false;
  }
}
