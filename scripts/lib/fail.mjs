/** A fault that the person at the keyboard can mend: it is printed as one sentence, without a stack trace. */
export class Trouble extends Error {}

/** Runs a script's work. A `Trouble` ends the script with its sentence. */
export async function runScript(work) {
  try {
    await work();
  } catch (error) {
    const isUsage = String(error.code).startsWith('ERR_PARSE_ARGS');
    console.error(error instanceof Trouble || isUsage ? error.message : error);
    process.exit(1);
  }
}
