import { spawn, spawnSync } from 'node:child_process';
import { rmSync } from 'node:fs';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const ROOT = fileURLToPath(new URL('../..', import.meta.url));

const WINDOWS = process.platform === 'win32';
const PARENT_CHECK_MS = 1000;
const running = new Set();
let ending = false;

/** Path of a program in node_modules, to be started without a shell so that it works on every system. */
export function tool(name, program = name) {
  const require = createRequire(join(ROOT, 'package.json'));
  const manifest = join(ROOT, 'node_modules', name, 'package.json');
  const { bin } = require(manifest);
  return join(manifest, '..', typeof bin === 'string' ? bin : bin[program]);
}

/** Starts a script of Node.js as the head of a process group, which `stopAll` ends with all that it started. */
export function startNode(args, { env = {}, ...options } = {}) {
  const child = spawn(process.execPath, args, {
    cwd: ROOT,
    detached: !WINDOWS,
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, ...env },
    ...options,
  });
  running.add(child);
  // While the whole script ends, the end of this process isn't reported as its own.
  child.ended = new Promise((resolve) => {
    child.once('error', () => ending || resolve(1));
    child.once('exit', (code, signal) => ending || resolve(signal ?? code));
  });
  return child;
}

/**
 * Runs a script of Node.js to its end and answers the exit code. `quiet` keeps the output for the caller instead of
 * printing it.
 */
export async function runNode(args, { quiet = false, ...options } = {}) {
  const child = startNode(args, { ...options, ...(quiet && { stdio: ['ignore', 'pipe', 'pipe'] }) });
  let output = '';
  for (const stream of [child.stdout, child.stderr]) {
    stream?.setEncoding('utf8').on('data', (text) => {
      output += text;
    });
  }
  const code = await child.ended;
  running.delete(child);
  return { code, output };
}

function signalGroup(child, signal) {
  if (WINDOWS) return spawnSync('taskkill', ['/pid', String(child.pid), '/t', '/f']).status === 0;
  try {
    return process.kill(-child.pid, signal);
  } catch {
    return false;
  }
}

/** Ends a process and everything that it started, by force when it takes too long. */
export async function stop(child, mercyMs = 1500) {
  running.delete(child);
  signalGroup(child, 'SIGTERM');
  const end = Date.now() + mercyMs;
  while (!WINDOWS && signalGroup(child, 0)) {
    if (Date.now() > end) return signalGroup(child, 'SIGKILL');
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
}

export async function stopAll(mercyMs) {
  // More processes may start while these end.
  while (running.size > 0) await Promise.all([...running].map((child) => stop(child, mercyMs)));
}

/** Ends all started processes at Ctrl-C, a polite kill, a closed terminal or the death of the parent process. */
export function endTogether({ exitCode = 1, mercyMs } = {}) {
  const end = async () => {
    if (ending) return;
    ending = true;
    await stopAll(mercyMs);
    process.exit(exitCode);
  };
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, end);
  const parent = process.ppid;
  setInterval(() => process.ppid !== parent && end(), PARENT_CHECK_MS).unref();
}

/**
 * A folder for this run alone, so that several can run at once. It is removed when the script ends, however it ends.
 */
export function passingFolder(name) {
  const folder = join(ROOT, 'dist', `${name}-${process.pid}`);
  process.on('exit', () => rmSync(folder, { recursive: true, force: true }));
  return folder;
}
