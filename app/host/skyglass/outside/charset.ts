import { readOldLetters } from './old-letters.ts';

/** In which part of a page its author must have named its character set. */
const searched = 4096;

export function detectCharset(contentType: string | null, bytes: Uint8Array): string {
  return (findCharset(contentType, bytes) ?? 'utf-8').toLowerCase();
}

function findCharset(contentType: string | null, bytes: Uint8Array): string | undefined {
  const inHeader = /charset=["']?([\w-]+)/i.exec(contentType ?? '');
  if (inHeader) return inHeader[1];
  const start = Buffer.from(bytes.subarray(0, searched)).toString('latin1');
  const inTag = /<meta\s[^>]*?charset\s*=\s*(?:["']\s*)?([\w-]+)/i.exec(start);
  if (inTag) return inTag[1];
  return /<meta\s[^>]*?content\s*=\s*(["'])(?:(?!\1).)*?charset=([\w-]+)/is.exec(start)?.[2];
}

/** An unknown character set counts as none; a page without one is in UTF-8, or else most likely an old Russian one. */
export function decodeText(contentType: string | null, bytes: Uint8Array): string {
  const isNamed = findCharset(contentType, bytes) !== undefined;
  const read = (charset: string) => {
    const decoder = new TextDecoder(charset, { fatal: !isNamed && charset === 'utf-8' });
    const text = decoder.decode(bytes);
    return decoder.encoding === 'windows-1252' ? readOldLetters(text) : text;
  };
  try {
    return read(detectCharset(contentType, bytes));
  } catch {
    return read(isNamed ? 'utf-8' : 'windows-1251');
  }
}
