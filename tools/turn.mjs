import { mkdirSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { setTimeout as pause } from 'node:timers/promises';

const lock = 'build/in-work';
const longest = 300_000;

/** Whoever took the lock is still at it; one that was killed has left it behind. */
function isHeld() {
  try {
    process.kill(Number(readFileSync(lock, 'utf8')), 0);
    return Date.now() - statSync(lock).mtimeMs < longest;
  } catch {
    return false;
  }
}

/** Two starts at the same moment must not install and build over each other: the second waits, and finds all done. */
export async function inTurn(act) {
  mkdirSync('build', { recursive: true });
  for (;;) {
    try {
      writeFileSync(lock, String(process.pid), { flag: 'wx' });
      break;
    } catch {
      if (isHeld()) await pause(200);
      else rmSync(lock, { force: true });
    }
  }
  try {
    await act();
  } finally {
    rmSync(lock, { force: true });
  }
}
