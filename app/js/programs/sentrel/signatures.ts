import type { FileNode, FilePath } from '#shell/files.ts';

export interface Signature {
  name: string;
  match: RegExp;
  severity: 'High' | 'Critical' | 'Medium';
}

export const signatures: readonly Signature[] = [
  { name: 'Trojan.Orvane.TotallyNotAVirus', match: /totally_not_a_virus/i, severity: 'High' },
  { name: 'Virus.Orvane95.QZT.1003 (Ashfall)', match: /qzt|ashfall/i, severity: 'Critical' },
  { name: 'Worm.Orvane32.Tumble99', match: /tumble99|tmb\.exe/i, severity: 'Medium' },
];

/** Programs are also looked into; the letters of a document or a picture infect nobody. */
const isProgram = ({ type }: FileNode, name: string) =>
  type === 'executable' || type === 'app' || /\.(exe|com|bat|sys|dll|drv|ocx)$/i.test(name);

/** The first signature that a file fits, unless it has been disinfected. */
export function identify(name: string, node: FileNode): Signature | undefined {
  if (node.disinfected) return undefined;
  const texts = isProgram(node, name) ? [name, node.content ?? ''] : [name];
  return signatures.find(({ match }) => texts.some((text) => match.test(text)));
}

export interface ScannedFile {
  folder: FilePath;
  key: string;
  node: FileNode;
}

/** All files below a folder. */
export function* filesBelow(folder: FilePath, node: FileNode | null): Generator<ScannedFile> {
  for (const [key, child] of Object.entries(node?.children ?? {})) {
    if (child.children) yield* filesBelow([...folder, key], child);
    else yield { folder, key, node: child };
  }
}
