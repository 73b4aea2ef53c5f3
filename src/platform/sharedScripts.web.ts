type LoadScript = (path: string) => Promise<void>;

type Module = { exports: unknown };
type Require = (id: number) => unknown;
type Factory = (global: unknown, require: Require, all: unknown, defaults: unknown, module: Module) => void;

/** The bundler's own: `__d` defines a module, unless there is one by that name. */
const runtime = globalThis as {
  __loadBundleAsync?: LoadScript;
  __d?: (factory: Factory, name: string, imports: readonly number[]) => void;
};
/**
 * Who needs which scripts, by their places in `files`. Users have short names, as `scripts/lib/sharedScripts.mjs` writes
 * them.
 */
interface Table {
  folder: string;
  files: readonly string[];
  users: Readonly<Record<string, readonly number[]>>;
  /** Those that have no script of their own: all of it stands in the others. */
  whole: readonly string[];
}

const SHARED = 'shared/';
const TABLE = 'shared-scripts';
/** How long the server has to answer `isOutdated`, in milliseconds. */
const PATIENCE = 5000;
/** People read it when a press needs a part that doesn't come. */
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
    // The page of a hotel's network that comes in its place counts as loaded.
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
 * What lazily loaded modules share stands in scripts of its own in an exported page, which has a table of who needs
 * which. Every `import()` waits for those that it needs. Ends when the first of them are there, those of the first page.
 */
export function installSharedScripts(): Promise<void> {
  const data = document.getElementById(TABLE);
  if (!data) return Promise.resolve();
  // Read when the first script is wanted: the first frame needn't wait for it.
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
      // It may come early, but runs last. Once its modules are defined, any `import()` runs them, and one that misses a
      // module is broken for good: whoever pressed "try again" on a slow network could never open the screen.
      if (hasScript && users[name]) preload(path);
      await loading;
      resolve();
      // Where loading it ahead has failed, the browser hands on that failure once.
      if (hasScript) return loadOnce(path).catch(() => loadOnce(path));
      // A module that the start shares with screens has no other script. Now that all it needs is there, it gets its name.
      if (isShared) nameModule(path, Number(path.slice(SHARED.length)));
    };
  });
}

/**
 * Whether the server has another version of the app by now, so that parts of this one may be gone. Its page names other
 * scripts then. The page of a hotel's network does so, too, but has no table.
 */
export async function isOutdated(): Promise<boolean> {
  const table = document.getElementById(TABLE)?.textContent;
  // What loads later stands in the page's head, and some of it has such a name, too.
  const start = document.body.querySelector('script[src*="/index-"]')?.getAttribute('src');
  if (!table || !start) return false;
  try {
    const answer = await fetch('/', { cache: 'no-store', signal: AbortSignal.timeout(PATIENCE) });
    const page = await answer.text();
    // A new version can differ in what screens share alone, which only the table shows.
    return page.includes(`id="${TABLE}"`) && !(page.includes(start) && page.includes(table));
  } catch {
    return false;
  }
}
