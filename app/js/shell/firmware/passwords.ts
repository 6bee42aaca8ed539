import { readStored, writeStored } from '../../lib/stored.ts';

export type AccessLevel = 'supervisor' | 'user';

const storageKey = 'orvane_bios_passwords';
const none = { supervisor: '', user: '' };
const rounds = 100_000;

const toHex = (bytes: Uint8Array) => Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
const fromHex = (text: string) => Uint8Array.from(text.match(/../g) ?? [], (pair) => Number.parseInt(pair, 16));

async function hash(text: string, salt: Uint8Array<ArrayBuffer>): Promise<string> {
  const key = await crypto.subtle.importKey('raw', new TextEncoder().encode(text), 'PBKDF2', false, ['deriveBits']);
  const bits = await crypto.subtle.deriveBits({ name: 'PBKDF2', hash: 'SHA-256', salt, iterations: rounds }, key, 256);
  return toHex(new Uint8Array(bits));
}

const matches = async (text: string, kept: string) => {
  const [salt = '', hashed] = kept.split(':');
  return kept !== '' && (await hash(text, fromHex(salt))) === hashed;
};

export const readPasswords = () => readStored(storageKey, none);
export const hasPassword = (level: AccessLevel): boolean => readPasswords()[level] !== '';
export const hasAnyPassword = (): boolean => hasPassword('supervisor') || hasPassword('user');

/** Keeps only a salted hash; an empty text clears the password. */
export async function setPassword(level: AccessLevel, text: string): Promise<boolean> {
  const salt = crypto.getRandomValues(new Uint8Array(16));
  const kept = text === '' ? '' : `${toHex(salt)}:${await hash(text, salt)}`;
  return writeStored(storageKey, { ...readPasswords(), [level]: kept });
}

/** The level that a text opens. While no supervisor is set, the user's password opens everything. */
export async function getPasswordAccess(text: string): Promise<AccessLevel | undefined> {
  const { supervisor, user } = readPasswords();
  if (await matches(text, supervisor)) return 'supervisor';
  if (await matches(text, user)) return supervisor ? 'user' : 'supervisor';
  return undefined;
}
