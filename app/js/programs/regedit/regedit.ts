import { setMenuDelay } from '#shell/controls/menu-delay.ts';
import { putNamed } from '#shell/registry/keys.ts';
import {
  defaultRegistry,
  followRegistry,
  loadRegistry,
  type RegistryKey,
  type RegistryPath,
  type RegistryValue,
  registryKeyAt,
  registryRoot,
  storeRegistry,
} from '#shell/registry.ts';
import { t } from '#shell/texts.ts';
import { type WindowRecord, winManager } from '#shell/windows.ts';
import type { MachineValues } from './machine-values.ts';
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

  /** Keeps the tree in step with the settings of the machine; there from the first opening on. */
  private machine: MachineValues | undefined;

  constructor() {
    followRegistry(() => {
      this.registry = loadRegistry();
      this.machine?.readInto(this.registry); // Or an old setting in it would count as changed by hand.
      this.takeEffect();
      this.render();
    });
    this.takeEffect();
  }

  async open(): Promise<void> {
    const [{ MachineValues }, { openRegistryEditor }] = await Promise.all([
      import('./machine-values.ts'),
      import('./window.ts'),
    ]);
    this.machine ??= new MachineValues();
    this.machine.readInto(this.registry);
    openRegistryEditor(this);
  }

  /** Answers whether the whole tree is really kept. What was changed in it changes the machine. */
  saveRegistry(): boolean {
    if (this.machine?.writeFrom(this.registry)) this.machine.readInto(this.registry);
    this.takeEffect();
    const isKept = storeRegistry(this.registry);
    if (!isKept) winManager.openDialog({ title: t('regedit.title'), icon: 'error', message: t('regedit.notKept') });
    return isKept;
  }

  /** Looks again at what the machine says of itself. */
  refresh(): void {
    this.machine?.readInto(this.registry);
    this.render();
  }

  private takeEffect(): void {
    const values = registryKeyAt(this.registry, [
      registryRoot,
      'HKEY_CURRENT_USER',
      'Control Panel',
      'Desktop',
    ])?.values;
    setMenuDelay(Number.parseInt(String(values?.MenuShowDelay?.data ?? 300), 10));
  }

  /** Starts what the user has put among the programs that run with the desktop. */
  runStartup(): void {
    const path = [...local, 'SOFTWARE', 'Quorvex', 'Orvane', 'Version', 'Run'];
    const own = registryKeyAt(defaultRegistry(), path)?.values ?? {}; // These start by themselves.
    for (const [name, { data }] of Object.entries(registryKeyAt(this.registry, path)?.values ?? {})) {
      if (name && !Object.hasOwn(own, name)) void window.appDialogs.executeRunCommand(String(data));
    }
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
