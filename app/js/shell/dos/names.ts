import { wildcard } from '../../lib/wildcard.ts';
import type { FileNode } from '../files.ts';

/** Before and after the last point; a point at the start belongs to the name. */
export const splitName = (name: string): [base: string, extension: string] => {
  const point = name.lastIndexOf('.');
  return point > 0 ? [name.slice(0, point), name.slice(point + 1)] : [name, ''];
};
const cut = (text: string, length: number) => text.slice(0, length).padEnd(length);

/** The short name as a listing shows it, in columns. */
export function toDos83(name: string, isDirectory: boolean): string {
  const tight = name.toUpperCase().replace(/\s/g, '');
  if (isDirectory) return `${cut(tight, 8)}     <DIR>     `;
  const [base, extension] = splitName(tight);
  return `${cut(base, 8)} ${cut(extension, 3)} `;
}

/** The short name as one types it: `MYDOCUME`, `README.TXT`. */
export function shortName(name: string): string {
  const [base, extension] = splitName(name.toUpperCase().replace(/\s/g, ''));
  return extension ? `${base.slice(0, 8)}.${extension.slice(0, 3)}` : base.slice(0, 8);
}

export const isPattern = (text: string): boolean => /[*?]/.test(text);

/** `*.TXT`, `LETTER?.DOC`; `*.*` is every name, also one without a point. */
export function matches(name: string, pattern: string): boolean {
  if (pattern === '*.*') return true;
  const wanted = wildcard(pattern);
  return wanted.test(name) || wanted.test(shortName(name));
}

export const isValidName = (name: string): boolean =>
  !/[\\/:*?"<>|]/.test(name) && name.trim() !== '' && !/^\.+$/.test(name);

const units: Record<string, number> = { B: 1, KB: 1024, MB: 1024 ** 2, GB: 1024 ** 3 };

/** The bytes of a file: as its record says, else as long as its content. */
export function bytesOf({ size, content }: FileNode): number {
  const [, number = '', unit = ''] = /^([\d.,\s]+)([KMG]?B)/i.exec(size ?? '') ?? [];
  const stated = Number.parseFloat(number.replace(/\s/g, '').replace(',', '.'));
  if (Number.isFinite(stated)) return Math.round(stated * (units[unit.toUpperCase()] ?? 1));
  return content?.length ?? 0;
}
