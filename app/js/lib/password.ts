const rounds = 100_000;

const toHex = (bytes: Uint8Array) => Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join('');
const fromHex = (text: string) => Uint8Array.from(text.match(/../g) ?? [], (pair) => Number.parseInt(pair, 16));

async function hash(text: string, salt: Uint8Array<ArrayBuffer>): Promise<string> {
  const key = await crypto.subtle.importKey('raw', new TextEncoder().encode(text), 'PBKDF2', false, ['deriveBits']);
  const bits = await crypto.subtle.deriveBits({ name: 'PBKDF2', hash: 'SHA-256', salt, iterations: rounds }, key, 256);
  return toHex(new Uint8Array(bits));
}

/** What is kept of a password: a salt and a hash, from which it cannot be read. */
export async function sealPassword(text: string): Promise<string> {
  const salt = crypto.getRandomValues(new Uint8Array(16));
  return `${toHex(salt)}:${await hash(text, salt)}`;
}

/** Whether a text is the password that was sealed. */
export async function opensSeal(text: string, sealed: string): Promise<boolean> {
  const [salt = '', hashed] = sealed.split(':');
  return sealed !== '' && (await hash(text, fromHex(salt))) === hashed;
}
