import { randomUUID } from 'node:crypto';
import { readRecord, writeRecord } from './home.ts';

const nobody = { port: 0, secret: '' };
/** What a running copy answers to the one that knocks. */
export const greeting = 'shown';

/** Asks a copy of the application that already runs for this user to come to the front; false when there is none. */
export async function showRunningCopy(): Promise<boolean> {
  const { port, secret } = await readRecord('running.json', nobody);
  if (!port) return false;
  try {
    const answer = await fetch(`http://127.0.0.1:${port}/orvane/show`, {
      method: 'POST',
      headers: { 'X-Orvane-Secret': secret },
      signal: AbortSignal.timeout(3000),
    });
    return answer.ok && (await answer.text()) === greeting; // The port may belong to some other program by now.
  } catch {
    return false; // It ended without a word.
  }
}

/** Lets later starts find this copy, by a secret that only this user can read. */
export async function announce(port: number): Promise<string> {
  const secret = randomUUID();
  await writeRecord('running.json', { port, secret });
  return secret;
}
