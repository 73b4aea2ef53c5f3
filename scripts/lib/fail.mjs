/** Something that the person at the keyboard can mend: one sentence, no stack trace. */
export class Trouble extends Error {}

/** Runs a script's work, and ends it with its sentence when it can't go on. */
export async function runScript(work) {
  try {
    await work();
  } catch (error) {
    const isUsage = String(error.code).startsWith('ERR_PARSE_ARGS');
    console.error(error instanceof Trouble || isUsage ? error.message : error);
    process.exit(1);
  }
}
