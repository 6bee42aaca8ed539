import { putNamed } from '../../shell/registry/keys.ts';
import {
  loadRegistry,
  type RegistryKey,
  type RegistryPath,
  type RegistryValue,
  registryKeyAt,
  registryRoot,
  storeRegistry,
} from '../../shell/registry.ts';
import { t } from '../../shell/texts.ts';
import { type WindowRecord, winManager } from '../../shell/windows.ts';
import type { Search } from './search.ts';
import './texts.ts';

const local = [registryRoot, 'HKEY_LOCAL_MACHINE'];

/** The registry editor: the tree in memory, which others change too, and what its window shows of it. */
export class AppRegEdit {
  registry: RegistryKey = loadRegistry();
  selectedPath: RegistryPath = [...local, 'HARDWARE'];
  /** Open branches, their names joined by backslashes. */
  readonly expanded = new Set([registryRoot, local.join('\\')]);
  selectedValue: string | null = null;
  treeWidth = 200;
  find: Search = { text: '', keys: true, values: true, data: true, whole: false };
  win: WindowRecord | undefined;
  el: HTMLElement | undefined;
  /** Shows the tree and its values anew; there while the window is open. */
  redraw: (() => void) | undefined;

  async open(): Promise<void> {
    (await import('./window.ts')).openRegistryEditor(this);
  }

  /** Answers whether the whole tree is really kept. */
  saveRegistry(): boolean {
    const isKept = storeRegistry(this.registry);
    if (!isKept) winManager.openDialog({ title: t('regedit.title'), icon: 'error', message: t('regedit.notKept') });
    return isKept;
  }

  render(): void {
    if (this.el?.isConnected) this.redraw?.();
  }

  get selectedKey(): RegistryKey | undefined {
    return registryKeyAt(this.registry, this.selectedPath);
  }

  /** The text of the data column. */
  formatData(value?: RegistryValue): string {
    if (!value) return t('regedit.notSetValue');
    if (value.type === 'REG_DWORD') {
      const number = Number(value.data) >>> 0;
      return `0x${number.toString(16).padStart(8, '0')} (${number})`;
    }
    if (value.type === 'REG_BINARY') return String(value.data).trim() || t('regedit.binaryEmpty');
    return `"${value.data}"`;
  }

  /** "New Value #1", "#2" …, the first that is free. */
  uniqueName(name: string, taken: object): string {
    let count = 1;
    while (Object.hasOwn(taken, `${name} #${count}`)) count++;
    return `${name} #${count}`;
  }

  newValue(type: RegistryValue['type'], data: RegistryValue['data']): void {
    const key = this.selectedPath.length < 2 ? undefined : this.selectedKey;
    if (!key) return;
    key.values ??= {};
    const name = this.uniqueName(t('regedit.newValueName'), key.values);
    putNamed(key.values, name, { type, data });
    this.selectedValue = name;
    this.saveRegistry();
    this.render();
  }
}
