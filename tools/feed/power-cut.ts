import { AsyncLocalStorage } from 'node:async_hooks';
import fs from 'node:fs/promises';
import { syncBuiltinESMExports } from 'node:module';

interface Life {
  /** Changes of the disk until the plug is pulled. */
  left: number;
  underWay: number;
  end(): void;
}
const lives = new AsyncLocalStorage<Life>();
const never = new Promise<never>(() => {}); // The dead hear of nothing any more.

type Change = (...words: unknown[]) => Promise<unknown>;
const changes = fs as unknown as Record<string, Change>;

/** Copies and writes are left half done. */
async function leaveHalf(name: string, real: Change, words: unknown[]): Promise<void> {
  if (name === 'copyFile')
    await real(...words).then(
      () => fs.truncate(words[1] as string, 1),
      () => {},
    );
  if (name === 'writeFile') await real(words[0], String(words[1]).slice(0, 20));
}

for (const name of ['mkdir', 'copyFile', 'rename', 'unlink', 'rmdir', 'rm', 'writeFile', 'open']) {
  const real = changes[name]!;
  changes[name] = async (...words) => {
    const life = lives.getStore();
    if (!life) return real(...words);
    if (life.left === 0) return never;
    life.left--;
    life.underWay++;
    const done = await (life.left > 0 ? real(...words) : leaveHalf(name, real, words)).finally(() => life.underWay--);
    if (life.left > 0) return done;
    if (life.underWay === 0) life.end();
    return never;
  };
}
syncBuiltinESMExports();

/** Pulls the plug at the given change that the work makes to the disk; answers whether the work came so far. */
export function cutPower(at: number, work: () => Promise<unknown>): Promise<boolean> {
  return new Promise((resolve, reject) => {
    lives.run({ left: at, underWay: 0, end: () => resolve(true) }, work).then(() => resolve(false), reject);
  });
}
