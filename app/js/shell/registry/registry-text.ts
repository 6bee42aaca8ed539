import {
  ensureRegistryKey,
  putNamed,
  type RegistryKey,
  type RegistryPath,
  type RegistryValue,
  registryRoot,
} from './keys.ts';

/** The first line of every text that carries a part of the registry. */
export const registryHeading = 'ORVANE REGISTRY 4';

/** Keys within each other; a text from elsewhere may ask for more than can be kept. */
export const deepest = 500;

const unquote = (text: string) => text.slice(1, -1).replace(/\\(["\\])/g, '$1');
const quote = (text: string) => `"${text.replace(/["\\]/g, '\\$&')}"`;

function readData(text: string): RegistryValue | undefined {
  const number = /^dword:([0-9a-f]{1,8})$/i.exec(text)?.[1];
  if (number !== undefined) return { type: 'REG_DWORD', data: Number.parseInt(number, 16) };
  const bytes = /^hex:([0-9a-f ]*)$/i.exec(text)?.[1];
  if (bytes !== undefined) return { type: 'REG_BINARY', data: bytes.trim() };
  return /^".*"$/s.test(text) ? { type: 'REG_SZ', data: unquote(text) } : undefined;
}

function writeData({ type, data }: RegistryValue): string {
  if (type === 'REG_DWORD') return `dword:${(Number(data) >>> 0).toString(16).padStart(8, '0')}`;
  return type === 'REG_BINARY' ? `hex:${data}` : quote(String(data));
}

/**
 * Lays the keys and values of a text over a registry:
 *
 *     [HKEY_CURRENT_USER\Mouse]
 *     "Ball"="rubber"
 *     "Clicks"=dword:0000002a
 *
 * Answers how many values it held; nothing when it is no such text.
 */
export function readRegistryText(text: string, root: RegistryKey): number | undefined {
  const [heading, ...lines] = text.trim().split(/\r?\n/);
  if (heading?.trim() !== registryHeading) return undefined;
  let key: RegistryKey | undefined;
  let count = 0;
  for (const line of lines.map((each) => each.trim())) {
    const path = /^\[(HKEY_[^\]]+)\]$/.exec(line)?.[1];
    const names = path?.split('\\').filter(Boolean);
    if (names) key = names.length < deepest ? ensureRegistryKey(root, [registryRoot, ...names]) : undefined;
    const [, name, data = ''] = /^("(?:[^"\\]|\\.)*"|@)=(.*)$/.exec(line) ?? [];
    const value = readData(data);
    if (!key || name === undefined || !value) continue;
    key.values ??= {};
    putNamed(key.values, name === '@' ? '' : unquote(name), value);
    count++;
  }
  return count;
}

/** A key with all below it, as `readRegistryText` reads it. */
export function writeRegistryText(key: RegistryKey, path: RegistryPath): string {
  const blocks: string[] = [];
  const add = (each: RegistryKey, names: RegistryPath) => {
    const values = Object.entries(each.values ?? {});
    if (names.length > 0) {
      const lines = values.map(([name, value]) => `${name ? quote(name) : '@'}=${writeData(value)}`);
      blocks.push([`[${names.join('\\')}]`, ...lines].join('\r\n'));
    }
    for (const [name, child] of Object.entries(each.keys ?? {})) add(child, [...names, name]);
  };
  add(key, path.slice(1));
  return `${registryHeading}\r\n\r\n${blocks.join('\r\n\r\n')}\r\n`;
}
