import type { Lifetime } from '../../lib/lifetime.ts';
import { openDropList } from '../controls/drop-list.ts';
import { make, picture } from '../controls/make.ts';
import { type FilePath, vfs } from '../files.ts';
import { t } from '../texts.ts';

interface Step {
  path: FilePath;
  label: string;
  icon: string;
}

/** The folders from the desktop down to this one. */
function chainTo(path: FilePath): Step[] {
  const folders = path.map((key, depth) => {
    const place = path.slice(0, depth + 1);
    const node = vfs.resolvePath(place);
    return { path: place, label: vfs.getNodeDisplayName(node ?? undefined, key) ?? key, icon: node?.icon ?? 'folder' };
  });
  return [{ path: [], label: t('fdlg.desktop'), icon: 'desktop' }, ...folders];
}

export interface FolderBox {
  element: HTMLElement;
  show(path: FilePath): void;
}

/** Names the folder shown, and drops down the way to it. */
export function createFolderBox(onGo: (path: FilePath) => void, life: Lifetime): FolderBox {
  const name = make('span', 'fdlg-folder-name');
  const element = make('div', 'combo fdlg-folder', name, make('span', 'drop-button', make('span', 'mark mark-down')));
  element.tabIndex = 0;
  element.setAttribute('role', 'combobox');
  let chain: Step[] = [];
  let close: (() => void) | undefined;

  function drop(): void {
    if (close) {
      close();
      return;
    }
    close = openDropList(
      {
        items: chain.map(({ label, icon }, indent) => ({ label, icon, indent, value: String(indent) })),
        chosen: chain.length - 1,
        below: element,
        className: 'fdlg-combo-list',
        onChoose: (index) => onGo(chain[index]!.path),
        onClose: () => {
          close = undefined;
        },
      },
      life,
    );
  }
  const { signal } = life;
  element.addEventListener(
    'pointerdown',
    (event) => {
      event.preventDefault();
      element.focus();
      drop();
    },
    { signal },
  );
  element.addEventListener(
    'keydown',
    (event) => {
      const drops = [' ', 'F4', 'ArrowDown', 'ArrowUp'].includes(event.key);
      if (!drops || event.ctrlKey || (event.altKey && event.key === 'F4')) return;
      event.preventDefault();
      drop();
    },
    { signal },
  );
  return {
    element,
    show(path) {
      chain = chainTo(path);
      const last = chain.at(-1)!;
      name.replaceChildren(picture(last.icon), make('span', '', last.label));
    },
  };
}
