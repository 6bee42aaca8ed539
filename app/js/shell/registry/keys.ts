import { ownValue } from '../../lib/records.ts';

type RegistryType = 'REG_SZ' | 'REG_DWORD' | 'REG_BINARY';

export interface RegistryValue {
  type: RegistryType;
  /** A text; of `REG_DWORD` a number, of `REG_BINARY` its bytes as hexadecimal text. */
  data: string | number;
}

export interface RegistryKey {
  keys?: Record<string, RegistryKey>;
  values?: Record<string, RegistryValue>;
}

/** Names of keys from the root on: `['My Computer', 'HKEY_LOCAL_MACHINE', 'HARDWARE']`. */
export type RegistryPath = readonly string[];

export const registryRoot = 'My Computer';

/** A plain assignment would take `__proto__` for something else than a name. */
export function putNamed<T>(table: Record<string, T>, name: string, value: T): void {
  Object.defineProperty(table, name, { value, enumerable: true, configurable: true, writable: true });
}

/** The key at a path, or nothing. */
export function registryKeyAt(root: RegistryKey, path: RegistryPath): RegistryKey | undefined {
  let key: RegistryKey | undefined = path[0] === registryRoot ? root : undefined;
  for (const name of path.slice(1)) key = ownValue(key?.keys, name);
  return key;
}

/** The key at a path, made with all that is missing on the way. */
export function ensureRegistryKey(root: RegistryKey, path: RegistryPath): RegistryKey {
  let key = root;
  for (const name of path.slice(1)) {
    key.keys ??= {};
    if (!Object.hasOwn(key.keys, name)) putNamed(key.keys, name, {});
    key = key.keys[name] as RegistryKey;
  }
  return key;
}
