import { readFile, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

const START = /<script src="([^"]*\/index-[^"]*)\.js" defer><\/script>/;
/** Length of a piece of the start script, in characters, more or less. A smaller script stays whole. */
const PIECE = 350_000;
/**
 * Length of the first piece beside the others. All load side by side, so the first has come when some 30 KB of the
 * others are missing: as much as a slow network brings while the request for the first page travels.
 */
const FIRST_PIECE = 0.8;
/**
 * Makes Chrome compile a whole script that begins with this line while the other scripts load. For other browsers the
 * line is a comment.
 */
const COMPILE_AT_ONCE = '//# allFunctionsCalledOnLoad';

/** Moves a source map down by one line: every statement now stands one line further down, in whichever piece. */
async function moveSourceMap(file) {
  const text = await readFile(file, 'utf8').catch(() => undefined);
  if (!text) return;
  const map = JSON.parse(text);
  for (const { offset } of map.sections) offset.line += 1;
  await writeFile(file, JSON.stringify(map));
}

/**
 * Markup that asks for a script as soon as the browser has read the page up to there. The request gives way to all
 * earlier ones, which the first frame waits for.
 */
const askFor = (script) =>
  `<script type="module">document.head.append(Object.assign(document.createElement('link'),{rel:'preload',as:'script',fetchPriority:'low',href:'${script}'}))</script>`;

/**
 * Splits the script that starts the app into several, which the browser reads side by side. One source map fits them
 * all. While the last pieces arrive, the script of the first page is already asked for.
 */
export async function splitStartScript(folder, firstPage) {
  const pageFile = join(folder, 'index.html');
  const page = await readFile(pageFile, 'utf8');
  const [tag, name] = page.match(START) ?? [];
  if (!tag) return;
  const source = await readFile(join(folder, `${name}.js`), 'utf8');
  const count = Math.round(source.length / PIECE);
  if (count < 2) return;
  const length = source.length / (count - 1 + FIRST_PIECE);
  const pieces = [];
  const isFull = () => pieces.at(-1).length > length * (pieces.length === 1 ? FIRST_PIECE : 1);
  let line = 0;
  for (const statement of source.split(/\n(?=__[dr]\()/)) {
    if (!pieces.length || (pieces.length < count && isFull())) {
      pieces.push(COMPILE_AT_ONCE + '\n'.repeat(line));
    }
    pieces.push(`${pieces.pop()}\n${statement}`);
    line += statement.split('\n').length;
  }
  const tags = pieces.map((_, index) => `<script src="${name}-${index + 1}.js" defer></script>`);
  if (firstPage) tags.splice(1, 0, askFor(firstPage));
  await Promise.all(pieces.map((piece, index) => writeFile(join(folder, `${name}-${index + 1}.js`), piece)));
  await rm(join(folder, `${name}.js`));
  await moveSourceMap(join(folder, `${name}.js.map`));
  await writeFile(pageFile, page.replace(tag, tags.join('')));
}
