import { opensSeal, sealPassword } from '../../lib/password.ts';
import { readStored, writeStored } from '../../lib/stored.ts';

export type AccessLevel = 'supervisor' | 'user';

export const passwordsKey = 'orvane_bios_passwords';
const none = { supervisor: '', user: '' };

const readPasswords = () => readStored(passwordsKey, none);
const hasPassword = (level: AccessLevel): boolean => readPasswords()[level] !== '';
export const hasAnyPassword = (): boolean => hasPassword('supervisor') || hasPassword('user');

/** Keeps only a salted hash; an empty text clears the password. */
export async function setPassword(level: AccessLevel, text: string): Promise<boolean> {
  const kept = text === '' ? '' : await sealPassword(text);
  return writeStored(passwordsKey, { ...readPasswords(), [level]: kept });
}

/** The level that a text opens. While no supervisor is set, the user's password opens everything. */
export async function getPasswordAccess(text: string): Promise<AccessLevel | undefined> {
  const { supervisor, user } = readPasswords();
  if (await opensSeal(text, supervisor)) return 'supervisor';
  if (await opensSeal(text, user)) return supervisor ? 'user' : 'supervisor';
  return undefined;
}
