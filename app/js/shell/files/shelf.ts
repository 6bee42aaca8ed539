import { archiveNode, filesOf } from './archive.ts';
import { appForName, iconForName } from './kinds.ts';
import { type Children, type FileNode, putChild } from './node.ts';

/** Folders that have a picture of their own. */
const folderIcons: Record<string, string> = {
  Games: 'folder-games',
  Fonts: 'fonts',
  'Моя музыка': 'folder-music',
  'Мои видео': 'folder-videos',
};

const lineLength = 56; // What the text editor's window shows of a line.
const isTable = (line: string): boolean => /\S {2,}\S|[─-╿]/.test(line);

/** Breaks paragraphs into lines as people did who wrote in an editor without word wrap. Tables and drawings stay. */
export const wrap = (text: string): string =>
  text
    .split('\n')
    .flatMap((line) => (line.length <= lineLength || isTable(line) ? line : breakLine(line)))
    .join('\n');

function breakLine(line: string): string[] {
  const [start = ''] = /^\s*(?:[-*•] |\d+[.)]\s+|[ВО]\. )?/.exec(line) ?? []; // Further lines stand below the text.
  const lines: string[] = [];
  let current = start;
  for (const word of line.slice(start.length).split(' ')) {
    if (current.length + word.length > lineLength && current.trim()) {
      lines.push(current.trimEnd());
      current = ' '.repeat(start.length);
    }
    current += `${word} `;
  }
  return [...lines, current.trimEnd()];
}

/** A file from its source text. A first line such as `@ 17.08.98 23:41` is its date. */
export function fileFrom(name: string, source: string): FileNode {
  const dated = /^@ (\S+ \S+)\n/.exec(source);
  const text = (dated ? source.slice(dated[0].length) : source).trimEnd();
  const app = appForName(name);
  return {
    type: 'file',
    name,
    icon: iconForName(name),
    ...(app && { app }),
    ...(dated?.[1] && { date: dated[1] }),
    content: /\.(doc|bas)$/i.test(name) ? text : wrap(text), // A broken line of a program would not run.
  };
}

/** Puts a node at `folder/folder/name`, making the folders and archives; what is there already stays. */
export function shelve(children: Children, path: string, node: FileNode): void {
  const [first, ...rest] = path.split('/') as [string, ...string[]];
  if (rest.length === 0) {
    if (!Object.hasOwn(children, first)) putChild(children, first, node);
    return;
  }
  if (/\.zip$/i.test(first)) {
    const packed = filesOf(children[first]) ?? [];
    const file = { name: rest.join('/'), content: node.content ?? '', ...(node.date && { date: node.date }) };
    if (!packed.some(({ name }) => name === file.name))
      putChild(children, first, archiveNode(first, [...packed, file]));
    return;
  }
  if (!Object.hasOwn(children, first)) {
    putChild(children, first, { type: 'folder', name: first, icon: folderIcons[first] ?? 'folder', children: {} });
  }
  const folder = children[first]!;
  if (folder.children) shelve(folder.children, rest.join('/'), node);
}

/** Source texts by their path below `start`; some systems take the letters й and ё of file names apart. */
export const sources = (files: Record<string, string>, start: string): [path: string, source: string][] =>
  Object.entries(files).map(([path, source]) => [path.normalize('NFC').slice(start.length), source]);
