import { createHmac, randomUUID, timingSafeEqual } from 'node:crypto';
import { readRecord, writeRecord } from './home.ts';

const nobody = { port: 0, secret: '' };

/** What only those can say who know the secret; the secret itself never leaves this user's own folder. */
const proofOf = (secret: string, word: 'show' | 'shown', chance: string): string =>
  createHmac('sha256', secret).update(`${word} ${chance}`).digest('hex');

const isSame = (one: string, other: string): boolean =>
  one.length === other.length && timingSafeEqual(Buffer.from(one), Buffer.from(other));

/** Asks a copy of the application that already runs for this user to come to the front; false when there is none. */
export async function showRunningCopy(): Promise<boolean> {
  const { port, secret } = await readRecord('running.json', nobody);
  if (!port || !secret) return false;
  const chance = randomUUID();
  try {
    const answer = await fetch(`http://127.0.0.1:${port}/orvane/show`, {
      method: 'POST',
      headers: { 'X-Orvane-Knock': `${chance} ${proofOf(secret, 'show', chance)}` },
      signal: AbortSignal.timeout(3000),
    });
    // The port may belong to some other program by now, or to somebody who would like to keep this one from starting.
    return answer.ok && isSame(await answer.text(), proofOf(secret, 'shown', chance));
  } catch {
    return false; // It ended without a word.
  }
}

/** What the running copy says to one that knocks; nothing to a stranger. */
export function answerKnock(secret: string, knock: string): string | undefined {
  const [chance = '', proof = ''] = knock.split(' ');
  return isSame(proof, proofOf(secret, 'show', chance)) ? proofOf(secret, 'shown', chance) : undefined;
}

/** Lets later starts find this copy, by a secret that only this user can read. */
export async function announce(port: number): Promise<string> {
  const secret = randomUUID();
  await writeRecord('running.json', { port, secret });
  return secret;
}
