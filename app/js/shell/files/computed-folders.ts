import { ensureFolder, paths, type VirtualFileSystem } from '../files.ts';
import { allPrograms } from '../programs.ts';
import { t } from '../texts.ts';
import { childrenOfDisc } from './cd-rom.ts';
import { type Children, childOf, type FileNode, freeName, putChild } from './node.ts';

const computed = new WeakSet<FileNode>();

/** Nothing can be written into such a folder. */
export const hasComputedChildren = (node: FileNode): boolean => computed.has(node);

/** From now on the children are worked out on each read, and the stored tree says nothing of them. */
function computeChildren(node: FileNode, children: () => Children): void {
  computed.add(node);
  Object.defineProperty(node, 'children', { get: children, enumerable: true, configurable: true });
  Object.defineProperty(node, 'toJSON', { value: () => ({ ...node, children: undefined }), configurable: true });
}

/** The disc drive holds what is on the disc, the control panel the programs that set something. */
export function connectFolders(disk: VirtualFileSystem): void {
  const drive = disk.resolvePath(['My Computer', 'D:']);
  if (drive && !computed.has(drive)) computeChildren(drive, () => childrenOfDisc(disk.cdRomState));
  const panel = disk.resolvePath(['My Computer', 'Control Panel']);
  if (panel && !computed.has(panel)) computeChildren(panel, settingPrograms);
}

function settingPrograms(): Children {
  const programs = allPrograms().filter(({ menu }) => menu === 'settings');
  const links = programs.map(({ id, title, icon }): [string, FileNode] => [
    id,
    { type: 'action', name: t(title), icon, app: 'shortcut', content: `action:${id}` },
  ]);
  return Object.fromEntries(links);
}

const networkName = 'Network Neighborhood';

/** Network Neighborhood shows the machines that are there at the moment of looking. Files that lay in it move out. */
export function connectNetwork(disk: VirtualFileSystem): void {
  const children = (disk.root.children ??= {});
  const network = childOf(children, networkName) ?? { type: 'special', name: networkName, icon: 'network' };
  if (computed.has(network)) return;
  putChild(children, networkName, network);
  const stored = network.dynamic ? undefined : network.children;
  network.dynamic = true;
  computeChildren(network, () => window.OrvanetShell?.children?.() ?? {});
  if (!stored || Object.keys(stored).length === 0) return;
  const refuge = ensureFolder([...paths.documents, networkName], disk)?.children ?? children;
  for (const [key, node] of Object.entries(stored)) putChild(refuge, freeName(refuge, key), node);
  disk.saveToStorage();
}
