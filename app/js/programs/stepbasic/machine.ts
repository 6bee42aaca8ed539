import { type Operation, readLine } from './compiler.ts';
import type { Environment, Place } from './environment.ts';
import { BasicError } from './values.ts';

/** A program works so many milliseconds; then the page has its turn, so that it can be drawn and the program stopped. */
const turn = 10;

/** Ends a run that the user or another run has stopped. */
export class Stopped extends Error {}

export const nextPause = (): number => performance.now() + turn;

async function pause(environment: Environment): Promise<void> {
  await new Promise((resolve) => setTimeout(resolve));
  environment.pauseAt = nextPause();
}

function operationsOf(code: string, { lines }: Environment): readonly Operation[] {
  let operations = lines.get(code);
  if (!operations) {
    operations = readLine(code);
    lines.set(code, operations);
  }
  return operations;
}

/** Behind the NEXT of the loop that begins here. */
function pastLoop(code: string, environment: Environment): Place {
  const { place, program } = environment;
  const codes = program ? program.statements.map((statement) => statement.code) : [code];
  let open = 0;
  for (let line = program ? place.line : 0, part = place.part; line < codes.length; line++, part = 0) {
    const operations = operationsOf(codes[line]!, environment);
    for (; part < operations.length; part++) {
      open += operations[part]!.loops ?? 0;
      if (open <= 0) return { line: program ? line : place.line, part: part + 1 };
    }
  }
  throw new BasicError('forWithoutNext');
}

/** Runs a line from the environment's place on; a jump to another line is left to the caller. */
export async function execute(code: string, environment: Environment, isStopped: () => boolean): Promise<void> {
  const { place } = environment;
  for (;;) {
    environment.jump = undefined;
    const operation = operationsOf(code, environment)[place.part];
    if (!operation) return;
    const waiting = operation.run(environment);
    if (waiting) await waiting;
    if (performance.now() > environment.pauseAt) await pause(environment);
    if (isStopped()) throw new Stopped();
    let { jump } = environment as { jump: Environment['jump'] };
    if (jump === 'past loop') environment.jump = jump = pastLoop(code, environment);
    if (!jump) place.part++;
    else if (jump.line === place.line) place.part = jump.part;
    else return;
  }
}
