// Loaded before a program with --import: the program dies at its KILL_AT-th change of the disk, as if the plug were
// pulled. Copies and writes are left half done by every other death.
import fs from 'node:fs/promises';
import { syncBuiltinESMExports } from 'node:module';

const deadline = Number(process.env.KILL_AT);
let changes = 0;
const die = () => process.kill(process.pid, 'SIGKILL');

for (const name of ['mkdir', 'copyFile', 'rename', 'unlink', 'rmdir', 'rm', 'writeFile', 'open']) {
  const real = fs[name];
  fs[name] = async (...words) => {
    if (++changes === deadline) {
      if (name === 'copyFile') await fs.truncate(words[1], 0).catch(() => real(...words));
      if (name === 'writeFile') await real(words[0], String(words[1]).slice(0, 20));
      die();
    }
    return real(...words);
  };
}
syncBuiltinESMExports();
