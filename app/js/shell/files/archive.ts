import type { FileNode } from './node.ts';

/** A file in an archive. */
export interface ArchivedFile {
  /** With its folders, if it lay in any: `Letters\mother.txt`. */
  name: string;
  content: string;
  date?: string;
  /** What else the disk knew of a file that was packed on this machine. */
  node?: FileNode;
  /** The size of a file that is larger than its content. */
  bytes?: number;
}

export const sizeOf = ({ content, bytes }: ArchivedFile): number => bytes ?? content.length;

/** Texts shrink to less than half. */
export const packedSize = (file: ArchivedFile): number => Math.ceil(sizeOf(file) * 0.42) + 60;

/** A file that the archive viewer opens. A text editor shows of it what it would show of any archive. */
export function archiveNode(name: string, files: readonly ArchivedFile[]): FileNode {
  const bytes = files.reduce((sum, file) => sum + packedSize(file), 0);
  const dates = files.flatMap(({ date }) => date ?? []);
  return {
    type: 'file',
    name,
    icon: 'file-zip',
    app: 'cratewise',
    size: `${Math.max(1, Math.ceil(bytes / 1024))} KB`,
    ...(dates.length > 0 && { date: dates.at(-1) }),
    content: files.map((file) => `PK♥♦¶ ${file.name}\n▒яЂ${'¤Ў±·Џ'.repeat(file.name.length % 7)}░`).join('\n'),
    files: [...files],
  };
}

/** The files of an archive; nothing for any other file. */
export function filesOf(node: FileNode | null | undefined): ArchivedFile[] | undefined {
  const { type, files } = node ?? {};
  const isPacked = (file: unknown) => typeof (file as ArchivedFile | null)?.content === 'string';
  return type === 'file' && files?.every(isPacked) ? (files as ArchivedFile[]) : undefined;
}
